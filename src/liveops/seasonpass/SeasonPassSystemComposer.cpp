#include "SeasonPassSystemComposer.h"

static bool Register(IFeatureManager& featureManager, SeasonPassFeatureHandler& handler) {
    featureManager.RegisterFeatureHandler(handler);
    return true;
}

SeasonPassSystemComposer::SeasonPassSystemComposer(IFeatureManager& featureManager,
                                                   const IConfigGetter<SeasonPassConfig>& config,
                                                   const IMainLevels& mainLevels,
                                                   IApplicationLifeCycleEvents& lifeCycle,
                                                   const SeasonPassEconomy& economy,
                                                   IAnalytics& analytics)
    : progressChecker(config, mainLevels),
      seasonPassFeatureActivation(featureManager, seasonPassFeatureHandler,
                                  activationCheckerRegistry, config),
      isRegistered_(Register(featureManager, seasonPassFeatureHandler)),
      featureEvents(featureManager, seasonPassFeatureActivation),
      purchaseFactory({setupRetriever, stageResolver, lockedTierStorage, economy.prices}),
      seasonPassPurchaser(economy.shop, seasonPassFeatureActivation, activeFeatureQuerier),
      rewardClaimer(seasonPassFeatureActivation, economy.distributor),
      items_({pointsStorage, stageResolver, lockedTierStorage, activeFeatureQuerier,
              seasonPassFeatureActivation, seasonPassPurchaser, featureEvents}),
      analyticsSender_({analytics, seasonPassFeatureActivation, seasonPassPurchaser, pointsStorage,
                        stageResolver, stageEvents, rewardClaimer}),
      initializerRegistry(lifeCycle, featureEvents, activeFeatureQuerier) {
    activationCheckerRegistry.RegisterFeatureActivationChecker(progressChecker);
    economy.consumers.Register(items_);
    economy.infoProviders.Register(items_);
    economy.amountGetters.Register(items_);
    for (ISeasonPassFeatureInitializer* const one :
         std::initializer_list<ISeasonPassFeatureInitializer*>{&stageEvents, &analyticsSender_,
                                                               &seasonPassPurchaser, &items_})
        initializerRegistry.RegisterInitializer(*one);
}
