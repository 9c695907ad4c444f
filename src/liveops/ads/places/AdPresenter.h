// Connects rewarded videos to this game: its places, levels and rewards.
#pragma once
#include "AdPresenterCheating.h"
#include "foundation/events/event.h"
#include "liveops/ads/AdGroupContext.h"
#include "liveops/ads/IPayingUserProvider.h"
#include "liveops/ads/mediation/IMedvaneService.h"
#include "liveops/ads/rewarded/AvailableRewardedAdsService.h"
#include "liveops/ads/rewarded/IRewardedAdsEvents.h"

struct ILevelAttemptsTracker;
struct ILevelSessionEvents;
struct IRewardedVideoPresenter;

namespace ClientAdGroupContextConverter {
AdGroupContext Convert(const std::string& context);  // returns "Default" for unknown places
}

// Keeps a reference to the video presenter, which therefore has to outlive this object.
class AdPresenter : public IAdsPresenter {
public:
    explicit AdPresenter(IRewardedVideoPresenter& rewardedVideoPresenter)
        : rewardedVideoPresenter_(rewardedVideoPresenter) {}

    void PrepareAds() override;
    bool IsPreparingAdsForContext(const std::string& context) const override;
    bool CanShowAd(const std::string& context) const override;
    // The context is taken by value because a routine can resume after the caller's string is
    // gone. The queries above are done when they return, so a reference is enough for them.
    Routine ShowAd(std::string context, EnumeratorResult<ShowAdResult> result) override;

private:
    IRewardedVideoPresenter& rewardedVideoPresenter_;
    AdPresenterCheating cheating_;
};

// Lets a video double the coins of a level that was won. The "RewardedAds" section of the
// configuration has no effect on this.
struct RewardAdsOverrider : IRewardedAdsOverrider {
    // Stands for an item but isn't one that the player can own. LevelCompletedViewRewardClaimer
    // expects it as the first reward and reads the amount as a multiplier, so an amount of 2
    // doubles the coins.
    static constexpr auto AFTERMATH_MULTIPLY_CURRENCY = "AftermathMultiplyCurrency";

    bool ShouldOverrideContext(const std::string& context) const override;
    bool ShouldIgnoreContext(const std::string&) const override { return false; }
    std::unique_ptr<IRewardedAdsSequence> GetRewardedAdsSequence(
        const std::string& context) const override;
};

class RewardedAdsSessionsReader : public IRewardedAdsSessionReader {
public:
    explicit RewardedAdsSessionsReader(ILevelSessionEvents& events);
    // Returns a reference to the stored string, so a caller that wants to keep the id of one
    // attempt has to copy it.
    const std::string& LevelAttemptSessionId() const override { return levelAttemptSessionId_; }

private:
    std::string levelAttemptSessionId_;
    // Declared after levelAttemptSessionId_, so the string exists before the connection is made
    // and is destroyed after it.
    const Connection sessionStarted_;
};

class LevelAttemptsCounterForAds : public ILevelAttemptsCounterForAds {
public:
    explicit LevelAttemptsCounterForAds(const ILevelAttemptsTracker& tracker) : tracker_(tracker) {}
    int GetAttemptsOnCurrentLevel() const override;

private:
    const ILevelAttemptsTracker& tracker_;
};

// Both answers are fixed. Whether a video can be shown at a certain place is a separate question,
// which AdPresenter::CanShowAd answers.
struct AdAvailabilityProvider : IAdAvailabilityProvider {
    bool AreRewardedVideosEnabled() const override { return true; }
    bool AreInterstitialsEnabled() const override { return true; }
};

// Treats everybody as a paying player, so nobody gets ads that they didn't ask for.
struct MockedPayingUserProvider : IPayingUserProvider {
    bool IsPayingUser() const override { return true; }
};

// The parts are public because RegisterAdPlaces hands each of them out through a pointer to the
// member. They live inside this object and share its lifetime, and the services passed to the
// constructor must last as long.
class ClientAdsSystem {
public:
    ClientAdsSystem(ILevelSessionEvents& levelSessionEvents,
                    IRewardedVideoPresenter& rewardedVideoPresenter,
                    ILevelAttemptsTracker& levelAttemptsTracker)
        : adsPresenter(rewardedVideoPresenter),
          rewardedAdsSessionReader(levelSessionEvents),
          levelAttemptsCounter(levelAttemptsTracker) {}

    AdPresenter adsPresenter;
    RewardAdsOverrider rewardedAdsOverrider;
    RewardedAdsSessionsReader rewardedAdsSessionReader;
    LevelAttemptsCounterForAds levelAttemptsCounter;
};
