#include "boot/lifecycle/fake_life_cycle.h"
#include "liveops/ads/mediation/MedvaneMediation.h"

#include <gtest/gtest.h>

namespace {
struct ToldService : IMedvaneService {
    void SetManualLoadRewardedVideo(bool isManual) override { told += isManual ? "manual " : ""; }
    void SetConsent(bool consent) override { told += consent ? "consent " : ""; }
    void SetUserId(const std::string& id) override { told += "user=" + id + " "; }
    void SetMetaData(const std::string& key, const std::string& value) override {
        told += key + "=" + value + " ";
    }
    void SetSegment(const std::map<std::string, std::string>& parameters) override {
        told += "segment=" + parameters.begin()->second + " ";
    }
    void Init(const std::string& appKey) override { told += "init=" + appKey + " "; }
    void OnApplicationPause(bool isPaused) override { told += isPaused ? "paused " : "back "; }
    std::string told;
};
}  // namespace

TEST(MedvaneMediation, KnowsPlacesByTheirOwnNames) {
    const MedvaneConfig config{{{"One", true, "unit", "", ""},
                                {"Two", false, "unit", "", ""},
                                {"Two", false, "other", "", ""}}};
    EXPECT_EQ(config.PlacementNames(), (std::map<std::string, std::string>{
                                           {"One", "DefaultRewardedVideo"}, {"Two", "other"}}));
}

TEST(MedvaneMediation, StartsOnceBootHasCompleted) {
    FakeLifeCycle lifeCycle;
    Event<bool> pauseChanged;
    ToldService service;
    MedvaneData data{.appKey = "key", .userId = "me"};
    const MedvaneMediation plain(lifeCycle, pauseChanged, service, data);
    EXPECT_EQ(service.told, "");
    lifeCycle.BootWasCompleted();
    pauseChanged.Raise(true);
    pauseChanged.Raise(false);
    EXPECT_EQ(std::exchange(service.told, ""),
              "consent user=me Medvane_Coppa=true init=key paused back ");

    data.rewardedVideoLoadMode = RewardedVideoLoadMode::Manual;
    data.segmentCustomParameters = {{"kind", "new"}};
    InitializeMedvane(service, data);
    EXPECT_EQ(service.told, "manual consent user=me Medvane_Coppa=true segment=new init=key ");
}
