// The life of a live feature, from the calendar to its end.
#include "liveops/features/FeatureActivators.h"
#include "liveops/features/live_features.h"
#include "liveops/features/sample/SampleFeature.h"

#include <gtest/gtest.h>

namespace {
struct SampleFeatureTest : testing::Test, LiveFeatures, IFeatureTimerRegistry {
    void RegisterFeatureTimer(IFeatureTimer& featureTimer) override { timer = &featureTimer; }
    IFeatureTimer* GetFeatureTimer(std::string_view) const override { return timer; }

    void Build() { sample.emplace(Features(), activators.emplace(), *this); }
    // Send() only makes a run available. The activators that run here begin and end it, so tests
    // call this before they look at the timer.
    void ComeHome() { activators->Run(); }

    IFeatureTimer* timer = nullptr;
    std::optional<FeatureActivators> activators;
    std::optional<SampleFeature> sample;
};
}  // namespace

TEST_F(SampleFeatureTest, BeginsAtHomeAndEndsOnTime) {
    Build();
    FeatureDTO run = RunOf("sample", 1);
    run.Meta = Json::Table({{"colour", "plum"}});
    Send({run});
    EXPECT_EQ(timer->GetSecondsLeft(), 0);
    ComeHome();
    // RunOf() ends the run at Now() + 3600 and the calendar stands still, so the whole hour is
    // left.
    EXPECT_EQ(timer->GetSecondsLeft(), 3600);
    EXPECT_EQ(notices.all.size(), 1u);
    ComeHome();
    const auto* const handler =
        dynamic_cast<const SampleHandler*>(Features().GetAllFeatureHandlers().at(0));
    EXPECT_EQ(Features().GetFeatureInstanceCustomData(*handler)->visits, 2);

    // The sample was given the feature manager and the activators. Restart() destroys the first
    // and Build() replaces the second, so the sample must go before both.
    sample.reset();
    Restart();
    Build();
    // Exactly at EndAt the run is over.
    Pass(3600);
    ComeHome();
    EXPECT_EQ(Features().GetDeactivatedFeatureIds(), std::vector<std::string>{"sample-1"});
    EXPECT_TRUE(notices.all.empty());
    Send({run});
    ComeHome();
    EXPECT_EQ(timer->GetSecondsLeft(), 0) << "the run is over";
}
