/*
 * Checks which quality level and render scale a device tier leads to. The settings hand their work
 * to the loader as a routine; the fake loader puts it on a fiber that the test steps to its end,
 * after which the results are read from the global drawQuality.
 */
#include "cloud/content/SystemContentLoader.h"
#include "diagnostics/tier/IDeviceTier.h"
#include "diagnostics/tier/QualitySettings.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/quality.h"
#include "foundation/fibers/fiber.h"

#include <gtest/gtest.h>

namespace {
struct GivenTier : IDeviceTier {
    const Tier& GetTier() const override { return tier; }
    void SetTierAndQuit(TierType) override {}
    void UseDefaultTierAndQuit() override {}
    Tier tier;
};

struct Configuration : IConfigGetter<QualitySettingsConfiguration> {
    std::shared_ptr<const QualitySettingsConfiguration> Get() const override {
        return std::make_shared<QualitySettingsConfiguration>();
    }
};

struct Loader : ISystemContentLoader {
    void RegisterInitializer(std::string, Routine task) override { fiber.Start(std::move(task)); }
    Routine Run() override { co_return; }
    int NumTasks() const override { return 1; }
    int CompleteTasks() const override { return 0; }
    Fiber fiber{FiberBucket::Manual};
};
}  // namespace

TEST(QualitySettings, KeepTheLeastResolution) {
    // Low scales the width down to 1024, with 0.7 as the least: 1024 / 2000 = 0.51 becomes 0.7. A
    // screen without a size leaves the scale as it was.
    const struct {
        TierType tier;
        Vector2 screen;
        int level;
        float scale;
    } cases[] = {
        {TierType::High, {1080, 2340}, 0, 1},    {TierType::Low, {1080, 2340}, 2, 1024.0f / 1080},
        {TierType::Low, {2000, 3000}, 2, 0.7f},  {TierType::Normal, {720, 1280}, 1, 1},
        {TierType::None, {2000, 3000}, 1, 0.5f},  // unchanged
        {TierType::Low, {0, 0}, 2, 0.5f},
    };
    const Vector2 screenBefore = screenSize;
    for (const auto& one : cases) {
        // The scaled cases don't end at 0.5, so finding it afterwards means that the scale wasn't
        // touched.
        drawQuality = {0, 0.5f};
        screenSize = one.screen;
        GivenTier tier;
        tier.tier.CurrentTier = one.tier;
        Configuration configuration;
        Loader loader;
        const QualitySettings settings(tier, loader, configuration);
        while (loader.fiber.Step()) {
        }
        EXPECT_EQ(drawQuality.level, one.level);
        EXPECT_FLOAT_EQ(drawQuality.renderScale, one.scale);
    }
    // Both values are global and would otherwise carry over into later tests.
    drawQuality = {};
    screenSize = screenBefore;
}
