/*
 * Registers the configuration section and the system, and offers two of the system's members under
 * their interfaces.
 */
#include "RewardedAdsConfig.h"
#include "RewardedAdsSystem.h"
#include "boot/configuration/ConfigurationSections.h"

void RegisterRewardedAds(Container& c) {
    AddSection<RewardedAdsConfig>(c, "RewardedAds");
    constexpr auto system = "RewardedAdsSystem";
    // The interfaces stand in the same order as the constructor's parameters.
    c.Add<RewardedAdsSystem, IAdsPresenter, IRewardedAdsOverrider, IRewardedAdsSessionReader,
          IConfigGetter<RewardedAdsConfig>, IMainProgressionModel, ILevelAttemptsCounterForAds,
          IApplicationLifeCycleEvents, IInternetConnectionStatus, IConfigurationRepository>(system);
    // Both are members of the same system, so listeners get the events that its controllers raise.
    c.Provides(system, &RewardedAdsSystem::rewardedAdsFactory).As<IRewardedAdsFactory>();
    c.Provides(system, &RewardedAdsSystem::rewardedAdsEvents).As<IRewardedAdsEvents>();
}
