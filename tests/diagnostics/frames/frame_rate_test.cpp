/*
 * Checks how the frame rate system picks a target rate, thins out drawing and notices an absent
 * player. The fixture starts the system on process-wide state (frameClock, frameRate, input,
 * hostFacts), the tests feed it frames through Frames or Seconds, and its decisions are read back
 * from frameRate. Time passes only when a test advances the clock, so limits of many seconds are
 * reached without waiting. Since that state outlives a test, the fixture resets it before and
 * after.
 */
#include "engine/host/frame_rate.h"

#include "boot/lifecycle/fake_life_cycle.h"
#include "diagnostics/GivenConfig.h"
#include "diagnostics/frames/FrameRateManagementSystem.h"
#include "diagnostics/tier/IDeviceTier.h"
#include "engine/host/facts.h"
#include "engine/input/input.h"
#include "engine/input/text_entry.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

namespace {
struct FrameRates : testing::Test {
    FrameRates() {
        FiberCtrl::Begin();
        frameClock = {};
        frameRate = {};
        input = {};
        system.emplace(config, tier, lifeCycle);
        lifeCycle.BootCompleted.Raise();
    }
    // The refresh rate and GlobalEnable are changed by some tests and aren't set in the
    // constructor, so without this they would leak into the tests that follow.
    ~FrameRates() override {
        frameClock = {};
        frameRate = {};
        input = {};
        hostFacts.refreshRate = 60;
        DynamicFrameRateUpdater::GlobalEnable = true;
    }

    // Clock and input move on before the fibers run, so that code in them sees the new frame. At
    // fps 2 each frame adds half a second, however little time really passes.
    void Frames(int count, float fps = 60) {
        for (int i = 0; i < count; ++i) {
            ++frameClock.frame;
            frameClock.step = frameClock.unscaledStep = 1 / fps;
            frameClock.unscaledTime += double(frameClock.step);
            input.NextFrame();
            FiberCtrl::Step();
        }
    }
    // Counts 60 frames per second and rounds down, so 14.5 seconds are 870 frames.
    void Seconds(float seconds) { Frames(int(seconds * 60)); }

    struct : IDeviceTier {
        const Tier& GetTier() const override { return tier; }
        void SetTierAndQuit(TierType) override {}
        void UseDefaultTierAndQuit() override {}
        Tier tier{TierType::High};
    } tier;
    struct : IDynamicFPSContextProvider {
        const char* Name() const override { return "Test"; }
        bool RequireHighFPS() const override { return needsAll; }
        bool needsAll = false;
    } provider;

    GivenConfig<FrameRateManagementConfiguration> config;
    FakeLifeCycle lifeCycle;
    // Declared last and so destroyed first, while the config, tier, life cycle and provider it
    // works with still exist.
    std::optional<FrameRateManagementSystem> system;
};
}  // namespace

TEST_F(FrameRates, ArePartsOfTheDisplaysRate) {
    // Targets are the display's rate over the divisor, rounded: 50 / 3 = 16.7 becomes 17. A
    // display of 120 still gets at most 60, and a rate of 0 is treated like 60.
    const struct {
        int display, targets[3];
    } cases[] = {{60, {60, 30, 20}}, {120, {60, 30, 20}}, {50, {50, 25, 17}}, {0, {60, 30, 20}}};
    for (const auto& [display, targets] : cases)
        for (int divisor = 1; divisor <= 3; ++divisor) {
            hostFacts.refreshRate = display;
            system->model.TargetFrameRateDivisor = divisor;
            Frames(1);
            EXPECT_EQ(frameRate.target, targets[divisor - 1]) << display << " / " << divisor;
        }
}

TEST_F(FrameRates, FallWhenMostFramesAreLateAndRiseAgain) {
    // Of 120 counted frames, 85 late ones (70.8 %) lower the rate by one step while 84 (exactly 70
    // %) don't. A lowered rate rises again with 48 late (40 %) but not with 49. Divisor 3 is the
    // end of the scale: even 120 late frames leave it there.
    const struct {
        int divisor, late, then;
    } cases[] = {{1, 85, 2}, {1, 84, 1}, {2, 48, 1}, {2, 49, 2}, {3, 0, 2}, {3, 120, 3}};
    for (const auto& [divisor, late, then] : cases) {
        frameClock.unscaledStep = 0.5f;  // too slow to count
        system.reset();
        system.emplace(config, tier, lifeCycle);
        system->model.TargetFrameRateDivisor = divisor;
        frameRate.target = 60 / divisor;
        lifeCycle.BootCompleted.Raise();
        const float target = 60 / float(divisor);
        // Three frames per second under the target is late enough, for example 57 when 60 are
        // wanted.
        Frames(late, target - 3);
        Frames(5, 2);  // too slow to count: something is being loaded
        Frames(120 - late + 1, target);
        EXPECT_EQ(system->model.TargetFrameRateDivisor, then) << divisor << ", late " << late;
    }
}

TEST_F(FrameRates, HalfOfTheFramesAreDrawnWhileNobodyNeedsThem) {
    system->registry.RegisterContextProvider(provider);
    Seconds(14.5f);
    EXPECT_EQ(frameRate.drawEvery, 1);
    // The idle limit lies between the two checks, after 870 and 930 frames.
    Seconds(1);
    EXPECT_EQ(frameRate.drawEvery, 2);
    EXPECT_EQ(frameRate.target, 60);

    input.PressButton(PointerButton::Left);
    Frames(1);
    EXPECT_EQ(frameRate.drawEvery, 1);
    input.PressButton(PointerButton::Left, false);
    // The press started the count anew, so another 870 frames pass with everything drawn.
    Seconds(14.5f);
    EXPECT_EQ(frameRate.drawEvery, 1);
    Seconds(1);
    EXPECT_EQ(frameRate.drawEvery, 2);

    provider.needsAll = true;
    Frames(1);
    EXPECT_EQ(frameRate.drawEvery, 1);
    // More than twice the idle limit, so it's the provider's demand that keeps every frame drawn.
    Seconds(40);
    EXPECT_EQ(frameRate.drawEvery, 1);
}

TEST_F(FrameRates, RateStaysHighForTwoSecondsAfterATap) {
    Seconds(1);
    EXPECT_FALSE(frameRate.smooth);
    input.PressButton(PointerButton::Left);
    // Both calls come before the next frame, so a tap that begins and ends within one frame has to
    // be noticed too.
    input.PressButton(PointerButton::Left, false);
    Seconds(1.9f);
    EXPECT_TRUE(frameRate.smooth);
    Seconds(0.2f);
    EXPECT_FALSE(frameRate.smooth);
}

TEST_F(FrameRates, RateDropsWhileThePlayerIsInactive) {
    system->registry.RegisterContextProvider(provider);
    std::optional<TextEntry> entry;
    const std::vector<std::function<void()>> signs = {[] { input.MovePointer({5, 5}); },
                                                      [] {
                                                          input.PressKey(Key::A);
                                                          input.PressKey(Key::A, false);
                                                      },
                                                      [] { input.TurnWheel({1, 0}); },
                                                      [&] {
                                                          // The entry stays open during the next round, which
                                                          // still ends with the player away. So an open entry
                                                          // alone is no sign of activity, but typing is.
                                                          entry.emplace(TextEntrySettings{});
                                                          input.Type("a");
                                                      },
                                                      [&] { provider.needsAll = true; }};
    for (const auto& sign : signs) {
        // 58 seconds without a sign aren't enough, 78 are. The count starts again at the sign that
        // ended the round before.
        Seconds(58);
        EXPECT_FALSE(frameRate.isPlayerAway);
        Seconds(20);
        EXPECT_TRUE(frameRate.isPlayerAway);
        sign();
        Frames(1);
        EXPECT_FALSE(frameRate.isPlayerAway);
    }
    // The last sign left needsAll set, which keeps the player present without further input.
    Seconds(90);
    EXPECT_FALSE(frameRate.isPlayerAway);
}

TEST_F(FrameRates, AdjustmentCanBeSwitchedOff) {
    // Changed after the system was started, and still expected to take effect.
    config->HighTierSettings.EnergySavingRenderFrameInterval = 3;
    Seconds(16);
    EXPECT_EQ(frameRate.drawEvery, 3);
    system->model.TargetFrameRateDivisor = 2;
    // Switching off undoes both savings within one frame: the drawing interval of 3 and the target
    // halved by the divisor.
    DynamicFrameRateUpdater::GlobalEnable = false;
    Frames(1);
    EXPECT_EQ(frameRate.drawEvery, 1);
    EXPECT_EQ(frameRate.target, 60);

    DynamicFrameRateUpdater::GlobalEnable = true;
    config->HighTierSettings.EnableDynamicFrameRateAdjustment = false;
    system.reset();
    system.emplace(config, tier, lifeCycle);
    system->model.TargetFrameRateDivisor = 3;
    lifeCycle.BootCompleted.Raise();
    Frames(2);
    EXPECT_EQ(frameRate.target, 60) << "slow machines then also get the full frame rate";
}

TEST_F(FrameRates, ZeroSettingsMeanDefaults) {
    config->HighTierSettings = {true, 0, 0, 0, true, 0, 0};
    system->model.TargetFrameRateDivisor = 3;
    // Frames at 60 per second are early enough for the lower targets, so the divisor climbs from 3
    // back to 1 within these 840 frames although the settings are 0.
    Seconds(14);
    EXPECT_EQ(frameRate.target, 60);
    EXPECT_EQ(frameRate.drawEvery, 1);
    Seconds(2);
    EXPECT_EQ(frameRate.drawEvery, 2);
}
