/*
 * Checks when an interstitial may be shown: the pause between two, the time since the install, the
 * daily limit, paying users, and how long a fetch waits. The tests write their settings to config
 * and then call Start, which builds a new system around the same store and clock. They step the
 * fibers by hand, so no frames are needed.
 */
#include "TestAds.h"

#include <gtest/gtest.h>

namespace {
struct FakeInterstitials : IInterstitialProvider {
    bool IsInterstitialAvailable() const override { return isThere; }
    bool IsRequestingInterstitial() const override { return false; }
    void RequestInterstitial() override { ++requests; }
    int Priority() const override { return 0; }
    std::string AdProviderDisplayName() const override { return "ads"; }
    bool AreInterstitialsEnabled() const override { return true; }
    Routine ShowInterstitial(InterstitialStarted started,
                             InterstitialCompleted completed) override {
        started({"one"});
        completed({false, "one"});
        co_return;
    }
    bool isThere = true;
    int requests = 0;
};

struct InterstitialsTest : testing::Test, TestAds {
    // Tries to show an ad. Returns how many have been shown so far.
    int Show() {
        // The Manual bucket leaves the stepping to this line, so Show has ended before the total
        // is read.
        Fiber(system->interstitialPresenter.ShowInterstitial(), FiberBucket::Manual)
            .StepUntilTerminated();
        return system->interstitialPresenter.TotalInterstitialsShown();
    }
    void Start() {
        // Videos() would otherwise keep the old system with its old settings. The new one knows no
        // providers, so ads is registered again.
        system.reset();
        Videos();
        system->interstitialPresenter.Register(ads);
    }
    FakeInterstitials ads;
};
}  // namespace

TEST_F(InterstitialsTest, AreShownOnlyIfAllLimitsAllowIt) {
    auto& settings = config.values.active.interstitialConfiguration;
    settings = {.minimumSecondsBetweenInterstitials = 60,
                .minimumSecondsBeforeFirstAd = 120,
                .dailyLimit = 2};
    Start();
    installed = 119;
    EXPECT_EQ(Show(), 0);
    installed = 120;
    isPaying = true;
    EXPECT_EQ(Show(), 0);
    isPaying = false;
    EXPECT_EQ(Show(), 1);
    EXPECT_EQ(Show(), 1) << "too soon";
    // Exactly 60 seconds are enough, just as 120 since the install were.
    Pass(60);
    EXPECT_EQ(Show(), 2);
    Pass(60);
    EXPECT_EQ(Show(), 2) << "enough for a day";
    Pass(86400);
    EXPECT_EQ(Show(), 3);
    // The last ad now lies 30 days in the future. The next try is refused, and the pause is
    // counted anew, so an ad is shown 60 seconds later. The total of 3 has outlived the old
    // system.
    Pass(-30 * 86400.0);
    Start();
    EXPECT_EQ(Show(), 3);
    Pass(60);
    EXPECT_EQ(Show(), 4) << "a clock that was set back only costs one pause";
    // A limit of 0 means no ads at all, even on a new day.
    settings.dailyLimit = 0;
    Start();
    Pass(86400);
    EXPECT_EQ(Show(), 4);
}

TEST_F(InterstitialsTest, FetchGivesUpAfterItsTimeLimit) {
    config.values.active.interstitialConfiguration.dailyLimit = 2;
    ads.isThere = false;
    Start();
    for (const int patience : {0, 10}) {
        Fiber fetch(system->interstitialPresenter.FetchAndShowInterstitial(patience),
                    FiberBucket::Manual);
        // Step tells whether the fetch is still waiting. With a patience of 0 it gives up in its
        // first step, so the ad that turns up afterwards isn't shown. With 10 it waits, and shows
        // it.
        EXPECT_EQ(fetch.Step(), patience > 0);
        ads.isThere = true;
        fetch.StepUntilTerminated();
        EXPECT_EQ(system->interstitialPresenter.TotalInterstitialsShown(), patience > 0);
        ads.isThere = false;
    }
    // One request for each fetch, even for the one that gave up at once.
    EXPECT_EQ(ads.requests, 2);
}
