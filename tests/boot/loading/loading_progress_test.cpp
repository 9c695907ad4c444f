#include "boot/loading/LoadingProgress.h"

#include <gtest/gtest.h>

namespace {
struct Tracker : ILoadingProgressTracker {
    Tracker(bool complete, float progress, float weight, std::string text = {})
        : complete(complete), progress(progress), weight(weight), text(std::move(text)) {}
    bool IsComplete() const override { return complete; }
    float Progress() const override { return progress; }
    float Weighting() const override { return weight; }
    std::string ProgressText() const override { return text; }
    bool complete;
    float progress, weight;
    std::string text;
};
}  // namespace

TEST(LoadingProgress, JoinsTrackersByTheirWeight) {
    LoadingProgressTrackerRegistry registry;
    EXPECT_FALSE(registry.IsComplete());
    EXPECT_EQ(registry.CalculateProgress(), 0);
    EXPECT_EQ(registry.GetProgressText(), "Loading...");
    const auto done =
        std::make_shared<Tracker>(true, 0, 30, "done");  // counts fully whatever it reports
    const auto half = std::make_shared<Tracker>(false, 0.5f, 20, "Downloading");
    registry.AddTracker(done);
    registry.AddTracker(half);
    EXPECT_FLOAT_EQ(registry.CalculateProgress(), 0.8f);
    EXPECT_EQ(registry.GetProgressText(), "Downloading");
    half->progress = 7;
    EXPECT_EQ(registry.CalculateProgress(), 1);
    EXPECT_FALSE(registry.IsComplete());
    half->complete = true;
    EXPECT_TRUE(registry.IsComplete());
    registry.Reset();
    registry.AddTracker(std::make_shared<Tracker>(false, 0.5f, 0));
    EXPECT_EQ(registry.CalculateProgress(), 0);
}
