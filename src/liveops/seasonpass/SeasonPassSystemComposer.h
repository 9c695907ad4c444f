// The rules of seasons, wired up. Whoever listens first reacts first: a new stage is told before
// the points that led there.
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
    // From here on the manager knows the type: what follows asks it at once.
    const bool isKnown_;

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
    // Its screens stay until its time is up, and whoever is paying then has done so.
    bool GoesOn() const {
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
