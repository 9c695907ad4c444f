// Offers rewarded videos on a view.
#pragma once
#include "IRewardedAdsView.h"
#include "economy/grants/GameItemId.h"

#include <memory>

struct IRewardedAdsViewController {
    virtual ~IRewardedAdsViewController() = default;
    // What the player has earned. Whoever listens gives it, and doesn't wait before.
    Event<const std::vector<GameItemAmount>&> RewardsReceived;

    virtual IRewardedAdsWidget* CurrentWidget() const = 0;  // null until it stands there
    virtual void SetupView(IRewardedAdsView& view) = 0;     // once
    virtual bool IsRunningAd() const = 0;
    virtual Routine WaitForAnyRunningAds() = 0;
    virtual void CleanUp() = 0;
};

struct RewardedAdsViewControllerData {
    bool shouldFadeOutAfterRewardsReceived = false;
};

struct IRewardedAdsViewControllerFactory {
    virtual ~IRewardedAdsViewControllerFactory() = default;
    // Of the place's sequence one video after another, then all that was earned comes at once.
    virtual std::shared_ptr<IRewardedAdsViewController> CreateForAdSequence() = 0;
    virtual std::shared_ptr<IRewardedAdsViewController> CreateForSingleAd(
        RewardedAdsViewControllerData options) = 0;
};
