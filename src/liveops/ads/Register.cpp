#include "AdsEvents.h"
#include "AdsSystemComposer.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"

void RegisterAds(Container& c) {
    AddSection<AdConfigContainer>(c, "AdConfig");
    constexpr auto ads = "AdsSystemComposer";
    c.Add<AdsSystemComposer, IMusicControlProvider, IAnalytics, IConfigGetter<AdConfigContainer>,
          IInstallTime, IPayingUserProvider>(ads);
    c.Provides(ads, &AdsSystemComposer::rewardedVideoPresenter)
        .As<IRewardedVideoPresenter, IRewardedVideoEvents>();
    c.Provides(ads, &AdsSystemComposer::interstitialPresenter)
        .As<IInterstitialPresenter, IInterstitialPresenterDataProvider, IInterstitialEvents>();
    c.Provides(ads, &AdsSystemComposer::adConfigurationProvider).As<IAdConfigurationProvider>();
    c.Provides(ads, &AdsSystemComposer::rewardedVideoAnalytics).As<IRewardedVideoAnalytics>();
}

void RegisterAdsEventClasses() { AddAdsEvents(EventClasses::All()); }
