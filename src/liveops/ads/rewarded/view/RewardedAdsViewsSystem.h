#pragma once
#include "RewardedAdAnalytics.h"
#include "RewardedAdsViewControllers.h"

struct IApplicationLifeCycleEvents;

class RewardedAdsViewsSystem {
public:
    RewardedAdsViewsSystem(IRewardedAdsFactory& rewardedAdsFactory,
                           IViewPresentation& viewPresentation,
                           IInternetConnectionStatus& connectivity,
                           IRewardedVideoAnalytics& rewardedVideoAnalytics,
                           IApplicationLifeCycleEvents& lifeCycle);

private:
    RewardedAdAnalytics analytics_;

public:
    IRewardedAdWidgetDisplayedEvents widgetDisplayed;
    RewardedAdsViewControllerFactory viewControllerFactory;

private:
    Connection bootCompleted_, displayed_;
};
