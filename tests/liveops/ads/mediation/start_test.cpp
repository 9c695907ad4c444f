/*
 * Checks how the ad library is set up: which placement name an ad context leads to, and in what
 * order settings, consent and start reach the library. FakeAdLibrary writes calls down as words,
 * so its log shows both what was called and when. The stored consent comes from AnsweredPlatform,
 * whose answer a test can change.
 */
#include "FakeAdLibrary.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "liveops/ads/mediation/MedvaneMediation.h"
#include "liveops/privacy/messaging/IUserMessagingPlatform.h"

#include <gtest/gtest.h>

namespace {
struct AnsweredPlatform : IUserMessagingPlatform {
    void Initialize() override {}
    Routine ShowConsentForm(EnumeratorResult<UserConsentResult>) override { co_return; }
    UserConsent GetUserConsent() const override { return {.PurposesConsent = answer}; }
    bool IsUserConsentRequired() const override { return false; }
    bool HasUserConsentBefore() const override { return true; }
    PurposesConsent answer = PurposesConsent::DenyAll();
};
}  // namespace

TEST(MedvaneMediation, UsesTheConfiguredPlacementNames) {
    // The entry with true gets the name DefaultRewardedVideo, and those with false use their own
    // third field. Of the two entries for Two, the later one counts.
    const MedvaneConfig config{{{"One", true, "unit", "", ""},
                                {"Two", false, "unit", "", ""},
                                {"Two", false, "other", "", ""}}};
    EXPECT_EQ(config.PlacementNames(), (std::map<std::string, std::string>{
                                           {"One", "DefaultRewardedVideo"}, {"Two", "other"}}));
    MedvaneData data{.placementNamesByAdGroupContext = config.PlacementNames()};
    EXPECT_EQ(data.GetRewardedVideoPlacementFor("Two"), "other");
    EXPECT_EQ(data.GetRewardedVideoPlacementFor("Three"), "Default");
    data.placementNamesByAdGroupContext["Default"] = "rest";
    EXPECT_EQ(data.GetRewardedVideoPlacementFor("Three"), "rest");
}

TEST(MedvaneMediation, StartsOnceBootHasCompletedWithTheStoredAnswer) {
    FakeLifeCycle lifeCycle;
    Event<bool> pauseChanged;
    FakeAdLibrary library;
    AnsweredPlatform platform;
    MedvaneData data{.appKey = "key", .userId = "me"};
    const MedvaneMediation plain(lifeCycle, pauseChanged, library, data, platform);
    EXPECT_EQ(library.TakeLog(), "");
    // Nothing reaches the library before this. Then consent and user are set ahead of init, and
    // pauses are passed on after it.
    lifeCycle.BootWasCompleted();
    pauseChanged.Raise(true);
    pauseChanged.Raise(false);
    EXPECT_EQ(library.TakeLog(), "no user=me Medvane_Coppa=true init=key paused back ");

    platform.answer = PurposesConsent::AcceptAll();
    platform.ConsentStored.Raise();
    // One denied purpose is enough to turn yes into no.
    platform.answer.Purposes[4] = ConsentStatus::DENIED;
    platform.ConsentStored.Raise();
    EXPECT_EQ(library.TakeLog(), "yes no ") << "a changed answer is passed on at once";

    data.rewardedVideoLoadMode = RewardedVideoLoadMode::Manual;
    data.segmentCustomParameters = {{"kind", "new"}};
    InitializeMedvane(library, data, true);
    EXPECT_EQ(library.TakeLog(), "manual yes user=me Medvane_Coppa=true segment=new init=key ");
}
