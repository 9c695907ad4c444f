// Creates the rules of seasons and connects them. The order matters, because what listens first
// reacts first: a new stage is reported before the points that led to it.
#pragma once
#include "SeasonPassAnalytics.h"
#include "SeasonPassFeature.h"
#include "SeasonPassItems.h"
#include "SeasonPassPurchaser.h"
#include "SeasonPassRewards.h"
#include "SeasonPassStages.h"

struct SeasonPassEconomy {
    IGameItemConsumerRegistry& consumers;
    IGameItemInfoProviderRegistry& infoProviders;
    IGameItemAmountGetterRegistry& amountGetters;
    IGameItemsDistributor& distributor;
    IShop& shop;
    IPurchasePriceFormatter& prices;
};

class SeasonPassSystemComposer {
public:
    SeasonPassSystemComposer(IFeatureManager& featureManager,
                             const IConfigGetter<SeasonPassConfig>& config,
                             const IMainLevels& mainLevels, IApplicationLifeCycleEvents& lifeCycle,
                             const SeasonPassEconomy& economy, IAnalytics& analytics);

    SeasonPassProgressChecker progressChecker;
    SeasonPassFeatureActivationCheckerRegistry activationCheckerRegistry;
    SeasonPassFeatureHandler seasonPassFeatureHandler;
    SeasonPassFeatureActivation seasonPassFeatureActivation;

private:
    // Registers the type with the feature manager, because the members below need it at once.
    const bool isRegistered_;

public:
    SeasonPassLockedTierStorage lockedTierStorage{seasonPassFeatureActivation};
    SeasonPassActiveFeatureQuerier activeFeatureQuerier{seasonPassFeatureActivation};
    SeasonPassSetupRetriever setupRetriever{seasonPassFeatureActivation};
    SeasonPassPointsStorage pointsStorage{seasonPassFeatureActivation};
    SeasonPassStageResolver stageResolver{pointsStorage, setupRetriever};
    SeasonPassFeatureEvents featureEvents;
    SeasonPassPurchaseFactory purchaseFactory;

private:
    SeasonPassRewardLockQuerier locks_{stageResolver, seasonPassFeatureActivation};

public:
    SeasonPassPurchaser seasonPassPurchaser;
    // True while the season's screens may stay open: it has time left, or a purchase is running.
    bool CanKeepScreensOpen() const {
        return activeFeatureQuerier.HasTimeLeft() || seasonPassPurchaser.IsPurchasing();
    }
    SeasonPassRewardClaimer rewardClaimer;
    SeasonPassRewardModelFactory rewardModelFactory{
        {setupRetriever, locks_, seasonPassFeatureActivation}};
    SeasonPassExtraRewards seasonPassExtraRewardsRegistry;
    SeasonPassUnclaimedRewards unclaimedRewards{seasonPassFeatureActivation, rewardModelFactory,
                                                seasonPassExtraRewardsRegistry};
    SeasonPassIntroShownStorage introShownStorage{seasonPassFeatureActivation};
    SeasonPassStageEvents stageEvents{pointsStorage, stageResolver};

private:
    SeasonPassGameItemConsumer items_;
    SeasonPassAnalyticsSender analyticsSender_;

public:
    SeasonPassFeatureInitializer initializerRegistry;
};
