#include "IRewardedAdsViewController.h"
#include "boot/di/Container.h"

void RegisterAds(Container& c) {
    c.AddClass<NoRewardedAds>("NoRewardedAds").As<IRewardedAdsViewControllerFactory>();
}
