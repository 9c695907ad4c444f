// Shows all videos of a place until the player takes what they have earned. The caller must grant
// it.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct IRewardedAdAnalytics;
struct IRewardedAdsController;
struct IViewPresentation;

class RewardedAdsSequenceViewController {
public:
    RewardedAdsSequenceViewController(IViewPresentation& viewPresentation,
                                      IRewardedAdAnalytics& rewardedAdAnalytics)
        : viewPresentation_(viewPresentation), rewardedAdAnalytics_(rewardedAdAnalytics) {}
    Routine Run(std::shared_ptr<IRewardedAdsController> controller) const;

private:
    IViewPresentation& viewPresentation_;
    IRewardedAdAnalytics& rewardedAdAnalytics_;
};
