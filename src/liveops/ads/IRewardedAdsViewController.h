// Offers rewarded videos on a view.
#pragma once
#include "IRewardedAdsView.h"
#include "economy/grants/GameItemId.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <memory>

struct IRewardedAdsViewController {
    virtual ~IRewardedAdsViewController() = default;
    virtual void SetupView(IRewardedAdsView& view) = 0;  // once
    virtual Routine WaitForAnyRunningAds() = 0;
    virtual void CleanUp() = 0;
    Event<const std::vector<GameItemAmount>&> RewardsReceived;
};

// Hands out shared ownership, so a controller lives as long as someone holds it.
struct IRewardedAdsViewControllerFactory {
    virtual ~IRewardedAdsViewControllerFactory() = default;
    virtual std::shared_ptr<IRewardedAdsViewController> CreateForAdSequence() = 0;
};

// Stands in until there are videos.
struct NoRewardedAds : IRewardedAdsViewControllerFactory {
    // Does nothing with a view and never raises RewardsReceived, so callers need no special case
    // for a game without videos.
    struct NoVideos : IRewardedAdsViewController {
        void SetupView(IRewardedAdsView&) override {}
        // co_return makes this a coroutine that ends without waiting, so a caller isn't held up.
        Routine WaitForAnyRunningAds() override { co_return; }
        void CleanUp() override {}
    };
    std::shared_ptr<IRewardedAdsViewController> CreateForAdSequence() override {
        return std::make_shared<NoVideos>();
    }
};
