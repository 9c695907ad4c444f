// Decides which videos the places offer, and creates the controllers that show them.
#pragma once
#include "AvailableRewardedAdsService.h"
#include "IRewardedAdsController.h"
#include "IRewardedAdsEvents.h"
#include "RewardedAdsPersistence.h"

struct IAdsPresenter;
struct IApplicationLifeCycleEvents;
struct IConfigurationRepository;
struct IInternetConnectionStatus;

// Creates a new controller each time, by the rules that apply at that moment.
class RewardedAdsFactory : public IRewardedAdsFactory {
public:
    RewardedAdsFactory(IAdsPresenter& adsPresenter, const IRewardedAdsOverrider& overrider,
                       IAvailableRewardedAdsService& availableAds, const RewardedAdsEvents& events,
                       const IInternetConnectionStatus& connectivity)
        : adsPresenter_(adsPresenter),
          overrider_(overrider),
          availableAds_(availableAds),
          events_(events),
          connectivity_(connectivity) {}
    std::shared_ptr<IRewardedAdsController> Create(const std::string& context) override;

private:
    // Handed on to the controllers, as is events_, so both must outlive the controllers and not
    // just the factory.
    IAdsPresenter& adsPresenter_;
    const IRewardedAdsOverrider& overrider_;
    IAvailableRewardedAdsService& availableAds_;
    const RewardedAdsEvents& events_;
    const IInternetConnectionStatus& connectivity_;
};

// Owns the whole chain: the events feed the counts, the counts feed the rules, and the factory
// uses the rules. Members are built in the order of their declaration, so each must stand below
// those it uses.
class RewardedAdsSystem {
public:
    RewardedAdsSystem(IAdsPresenter& adsPresenter, IRewardedAdsOverrider& overrider,
                      IRewardedAdsSessionReader& session, IConfigGetter<RewardedAdsConfig>& config,
                      IMainProgressionModel& progression, ILevelAttemptsCounterForAds& attempts,
                      IApplicationLifeCycleEvents& lifeCycle,
                      IInternetConnectionStatus& connectivity,
                      IConfigurationRepository& configuration);

    RewardedAdsEvents rewardedAdsEvents;

private:
    void TryRequestingCachedAd();

    IAdsPresenter& adsPresenter_;
    // Connects to rewardedAdsEvents when it's built. All places share this one object, so a new
    // controller doesn't reset the counts.
    RewardedAdsPersistence persistence_;
    AvailableRewardedAdsService availableAds_;

public:
    // Stands below the private members because its constructor takes availableAds_.
    RewardedAdsFactory rewardedAdsFactory;

private:
    // Last, so that the handlers are connected only when everything they use exists, and are
    // destroyed before it.
    const Connection bootCompleted_, configurationUpdated_;
};
