#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/downloads/DownloadRules.h"

#include <gtest/gtest.h>

TEST(DownloadRules, AllowDownloadsAfterTheBoot) {
    FakeLifeCycle lifeCycle;
    DownloadRules rules(lifeCycle);
    bool allowedWhenTold = false;
    const Connection told = rules.InitializedAndReadyToAllowDownloads.Connect(
        [&] { allowedWhenTold = rules.AllowsDownloading(); });
    EXPECT_FALSE(rules.AllowsDownloading());
    lifeCycle.BootCompleted.Raise();
    EXPECT_TRUE(allowedWhenTold);
    EXPECT_TRUE(rules.AllowsDownloading());
}
