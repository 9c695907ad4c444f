#include "RewardedAdsViewsSystem.h"

#include "boot/lifecycle/IApplicationLifeCycleEvents.h"

RewardedAdsViewsSystem::RewardedAdsViewsSystem(IRewardedAdsFactory& rewardedAdsFactory,
                                               IViewPresentation& viewPresentation,
                                               IInternetConnectionStatus& connectivity,
                                               IRewardedVideoAnalytics& rewardedVideoAnalytics,
                                               IApplicationLifeCycleEvents& lifeCycle)
    : analytics_(rewardedVideoAnalytics),
      viewControllerFactory(
          {rewardedAdsFactory, connectivity, widgetDisplayed, analytics_, viewPresentation}),
      bootCompleted_(lifeCycle.BootCompleted.Connect([this] {
          displayed_ = widgetDisplayed.OnWidgetDisplayed.Connect(
              [this](const std::string& context, const AdRewards& rewards) {
                  analytics_.PlacementDisplayedEvent(context, &rewards);
              });
      })) {}
