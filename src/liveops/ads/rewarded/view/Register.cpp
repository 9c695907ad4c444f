#include "RewardedAdsSequenceView.h"
#include "RewardedAdsViewsSystem.h"
#include "RewardedAdsWidgetDatabase.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterRewardedAdsViews(Container& c) {
    constexpr auto system = "RewardedAdsViewsSystem";
    c.Add<RewardedAdsViewsSystem, IRewardedAdsFactory, IViewPresentation, IInternetConnectionStatus,
          IRewardedVideoAnalytics, IApplicationLifeCycleEvents>(system);
    c.Provides(system, &RewardedAdsViewsSystem::viewControllerFactory)
        .As<IRewardedAdsViewControllerFactory>();
    c.Provides(system, &RewardedAdsViewsSystem::widgetDisplayed);
    c.AddClass<ComponentInjector<IInjectRewardIcons, IRewardIconFactory>, IRewardIconFactory>(
        "AdRewardIconsInjector");
}

void RegisterRewardedAdsViewClasses() {
    RegisterComponent<RewardedAdsSequenceView>("RewardedAdsSequenceView");
    RegisterComponent<RewardedAdsSequenceVisualItem>("RewardedAdsSequenceVisualItem");
    RegisterComponent<RewardedAdsWidget>("RewardedAdsWidget");
    RegisterComponent<SequenceRewardedAdsWidget>("SequenceRewardedAdsWidget");
    RegisterData<RewardedAdsWidgetDatabase>(RewardedAdsWidgetDatabase::path);
}
