/*
 * Connects the parts that decide on, show and count videos. Create picks the source of the
 * rewards: the overrider for the places it claims, otherwise the configuration. If that gives no
 * sequence, the controller it returns never has a video. Apart from that, the system asks for a
 * first video after the boot and after each update of the configuration.
 */
#include "RewardedAdsSystem.h"

#include "IAdsPresenter.h"
#include "RewardedAdsController.h"
#include "boot/configuration/IConfigurationRepository.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "persistence/device/IInternetConnectionStatus.h"

std::shared_ptr<IRewardedAdsController> RewardedAdsFactory::Create(const std::string& context) {
    std::unique_ptr<IRewardedAdsSequence> sequence;
    // Both checks come first, because asking the configuration can use up one of the place's
    // allowed videos. Without a connection, no draw is made and nothing is counted.
    if (connectivity_.IsConnected() && !overrider_.ShouldIgnoreContext(context))
        sequence = overrider_.ShouldOverrideContext(context)
                       ? overrider_.GetRewardedAdsSequence(context)
                       : availableAds_.GetAvailableRewardedAdsSequence(context);
    if (!sequence) return std::make_shared<DummyRewardedAdsController>();
    return std::make_shared<RewardedAdsController>(context, adsPresenter_, events_,
                                                   std::move(sequence));
}

RewardedAdsSystem::RewardedAdsSystem(IAdsPresenter& adsPresenter, IRewardedAdsOverrider& overrider,
                                     IRewardedAdsSessionReader& session,
                                     IConfigGetter<RewardedAdsConfig>& config,
                                     IMainProgressionModel& progression,
                                     ILevelAttemptsCounterForAds& attempts,
                                     IApplicationLifeCycleEvents& lifeCycle,
                                     IInternetConnectionStatus& connectivity,
                                     IConfigurationRepository& configuration)
    : rewardedAdsEvents(session),
      adsPresenter_(adsPresenter),
      persistence_(rewardedAdsEvents),
      availableAds_(config, progression, persistence_, session, attempts),
      rewardedAdsFactory(adsPresenter, overrider, availableAds_, rewardedAdsEvents, connectivity),
      bootCompleted_(lifeCycle.BootCompleted.Connect([this] { TryRequestingCachedAd(); })),
      configurationUpdated_(
          configuration.ConfigurationUpdated.Connect([this] { TryRequestingCachedAd(); })) {}

// Requests the first video before it's needed.
void RewardedAdsSystem::TryRequestingCachedAd() {
    // This check makes no random draw and counts nothing, so it can run as often as the events
    // come. Places that only the overrider opens don't lead to a request here.
    if (availableAds_.HasAvailableSequenceForAnyContext()) adsPresenter_.PrepareAds();
}
