// Fake videos, and everything else that tests of ads need.
#pragma once
#include "analytics/events/RecordingAnalytics.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/fake_calendar.h"
#include "liveops/ads/AdsEvents.h"
#include "liveops/ads/AdsSystemComposer.h"
#include "liveops/ads/IMusicControlProvider.h"
#include "liveops/ads/IPayingUserProvider.h"
#include "liveops/ads/IRewardedVideoProvider.h"
#include "persistence/store/IInstallTime.h"
#include "persistence/store/opened_store.h"

// Each Get returns a copy of the values as they are at that moment. A later change to values
// reaches only those who call Get again.
struct GivenAdConfig : IConfigGetter<AdConfigContainer> {
    std::shared_ptr<const AdConfigContainer> Get() const override {
        return std::make_shared<AdConfigContainer>(values);
    }
    // Adds an entry for a place. Call it before the first Videos(), which creates the system that
    // reads the settings.
    void Allow(const char* place, int coolDown, int dailyLimit) {
        values.active.rewardedVideoConfiguration.rewardedVideoContextConfiguration.push_back(
            {place, true, coolDown, 0, dailyLimit});
    }
    AdConfigContainer values;
};

// Plays a video until the test sets closed.
struct FakeVideos : IRewardedVideoProvider {
    FakeVideos(std::string name, int priority) : name(std::move(name)), priority(priority) {}

    bool IsVideoAvailableForContext(const AdGroupContext&) const override { return isThere; }
    bool IsPreparingVideoForContext(const AdGroupContext&) const override { return isPreparing; }
    void RequestVideo() override { ++requests; }
    int Priority() const override { return priority; }
    std::string AdProviderDisplayName() const override { return name; }
    bool AreVideosEnabled() const override { return isEnabled; }
    Routine ShowVideo(AdGroupContext, VideoStarted started, VideoCompleted completed) override {
        ++shown;
        // Forgets how the last video ended, or this one would end at once. A test must therefore
        // let the routine start before it sets closed.
        closed.reset();
        started({"film"});
        while (!closed) co_yield NextStep;
        // With tells false, the routine ends without a report, like a provider that loses its
        // callback.
        if (tells) completed({*closed, "", "film"});
    }

    std::string name;
    int priority, requests = 0, shown = 0;
    bool isThere = true, isPreparing = false, isEnabled = true;
    bool tells = true;           // whether it reports that a video has closed
    std::optional<bool> closed;  // true: the video was watched
};

// Plays the music control, the install time and the paying user in one object, which hands itself
// to the system. Test fixtures derive from it and set its fields.
struct TestAds : IMusicControlProvider, IInstallTime, IPayingUserProvider {
    void PauseMusic() override { isSilent = true; }
    void ResumeMusic() override { isSilent = false; }
    bool IsAllowedToPlayMusic() const override { return !isSilent; }
    std::int64_t GetSecondsSinceFirstInstall() const override { return installed; }
    bool IsPayingUser() const override { return isPaying; }

    // Moves only the clock, and back if seconds is negative. It runs no fibers and leaves
    // installed as it is.
    void Pass(double seconds) { calendar.now = calendar.now + TimeSpan::FromSeconds(seconds); }

    OpenedStore store;
    // Starts at noon, so that a few minutes more or less stay within one day for the daily limits.
    FakeCalendar calendar{DateTime::On(2026, 3, 7, 12)};
    GivenAdConfig config;
    RecordingAnalytics heard{AddAdsEvents};
    bool isSilent = false, isPaying = false;
    int installed = 0;
    std::optional<AdsSystemComposer> system;  // created late: it reads its settings only once
    // Creates the system on the first call and returns the same one afterwards. To have changed
    // settings read, reset system first; the store and the clock stay.
    RewardedVideoPresenter& Videos() {
        if (!system) system.emplace(*this, heard, config, *this, *this);
        return system->rewardedVideoPresenter;
    }
};
