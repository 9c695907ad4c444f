// Offers rewarded videos in a view.
#pragma once
#include "IRewardedAdsView.h"
#include "economy/grants/GameItemId.h"

#include <memory>

struct IRewardedAdsViewController {
    virtual ~IRewardedAdsViewController() = default;
    // Passes the rewards that the player has earned. The listener must grant them at once.
    Event<const std::vector<GameItemAmount>&> RewardsReceived;

    virtual IRewardedAdsWidget* CurrentWidget() const = 0;  // null until it's in the view
    virtual void SetupView(IRewardedAdsView& view) = 0;     // only the first call has an effect
    virtual bool IsRunningAd() const = 0;
    virtual Routine WaitForAnyRunningAds() = 0;
    virtual void CleanUp() = 0;
};

struct RewardedAdsViewControllerData {
    bool shouldFadeOutAfterRewardsReceived = false;
};

struct IRewardedAdsViewControllerFactory {
    virtual ~IRewardedAdsViewControllerFactory() = default;
    // Offers all videos of the place's sequence. Their rewards are handed out together at the end.
    virtual std::shared_ptr<IRewardedAdsViewController> CreateForAdSequence() = 0;
    virtual std::shared_ptr<IRewardedAdsViewController> CreateForSingleAd(
        RewardedAdsViewControllerData options) = 0;
};
