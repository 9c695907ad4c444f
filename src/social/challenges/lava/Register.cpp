#include "FloorIsLavaAnalytics.h"
#include "FloorIsLavaDropRates.h"
#include "FloorIsLavaEvents.h"
#include "FloorIsLavaFeatureOutcome.h"
#include "FloorIsLavaIntroPlacement.h"
#include "FloorIsLavaLevelEvents.h"
#include "FloorIsLavaPrize.h"
#include "FloorIsLavaReadiness.h"
#include "FloorIsLavaUpcomingLevelsRepository.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"
#include "foundation/records/kinds.h"
#include "level/session/ILevelSessionEvents.h"

static void RegisterFloorIsLavaField(Container& c) {
    c.AddClass<FloorIsLavaUpcomingLevelsRepository, IMainProgressionModel,
               ILevelAssetDatabaseGetter>("FloorIsLavaLevelsRepositorySystem")
        .As<IBattleRoyaleUpcomingLevelsRepository>();
    c.AddClass<FloorIsLavaAvatarSeedRetriever, IBattleRoyaleActivator, IBattleRoyaleProgression>(
        "FloorIsLavaAvatarSeedRetriever");
    c.AddClass<FloorIsLavaAvatarGenerator, IAccount, IProfileAvatars, IBattleRoyaleProgression,
               FloorIsLavaAvatarSeedRetriever>("FloorIsLavaAvatarGenerator")
        .As<IFloorIsLavaAvatarGenerator>();
    c.AddClass<FloorIsLavaDropRateCalculator, IBattleRoyaleProgression,
               IBattleRoyaleFeatureDataRetriever, IBattleRoyaleActivator, IAnalytics>(
         "FloorIsLavaDropRateCalculator")
        .As<IFloorIsLavaDropRateCalculator>();
    c.AddClass<FloorIsLavaDropRateCalculatorWithReRoll, FloorIsLavaDropRateCalculator,
               IBattleRoyaleProgression>("FloorIsLavaDropRateCalculatorWithReRoll");
    c.AddClass<FloorIsLavaEliminationAlgorithm, IBattleRoyaleProgression,
               IBattleRoyaleFeatureDataRetriever, IBattleRoyaleEliminationAlgorithm,
               FloorIsLavaDropRateCalculatorWithReRoll, IAnalytics>(
        "FloorIsLavaEliminationAlgorithm");
    c.AddClass<FloorIsLavaViewAnimationState, IFloorIsLavaAvatarGenerator, IBattleRoyaleProgression,
               IBattleRoyaleEvents, IBattleRoyaleActivator>("FloorIsLavaViewAnimationState")
        .As<IFloorIsLavaViewAnimationState>();
    c.AddClass<FloorIsLavaEvents, IBattleRoyaleEvents, IBattleRoyaleProgression>(
         "FloorIsLavaEvents")
        .As<IFloorIsLavaEvents>();
}

static void RegisterFloorIsLavaRuns(Container& c) {
    c.AddClass<FloorIsLavaArchive, FeatureAssetsServices>("FloorIsLavaArchive");
    c.AddClass<FloorIsLavaAssetsLoader, FloorIsLavaArchive, IAutomaticAssetBundlesAccessRepository,
               IBackgroundTaskRunner, IMainProgressionModel, IConfigGetter<BattleRoyaleConfig>,
               AssetSyncEvents>("FloorIsLavaAssetsLoader");
    c.AddClass<FloorIsLavaReadyQuery, IBattleRoyaleActivator, FloorIsLavaArchive,
               IInternetConnectionStatus>("FloorIsLavaReadyQuery")
        .As<IFloorIsLavaReadyQuery>();
    c.AddClass<FloorIsLavaFeatureActivator, IBattleRoyaleActivator, FloorIsLavaArchive,
               IFeatureActivatorRegistry>("FloorIsLavaFeatureActivator");
    c.AddClass<FloorIsLavaLevelEvents, ILevelSessionEvents, IBattleRoyaleSprintAggregate,
               IBattleRoyaleProgression, IFloorIsLavaReadyQuery, IFloorIsLavaViewAnimationState,
               FloorIsLavaEliminationAlgorithm, IInternetConnectionStatus>(
        "FloorIsLavaLevelEvents");
    c.AddClass<FloorIsLavaAnalyticsListener, IAnalytics, IBattleRoyaleActivator,
               IBattleRoyaleProgression, IBattleRoyaleEvents>("FloorIsLavaAnalyticsListener");
    c.AddClass<FloorIsLavaPrize, IBattleRoyaleRewards, IBattleRoyaleProgression,
               IBattleRoyaleActivator, IVisualRewardFactory, IRewardFlowFactory>(
        "FloorIsLavaPrize");
}

void RegisterFloorIsLava(Container& c) {
    RegisterFloorIsLavaField(c);
    RegisterFloorIsLavaRuns(c);
    c.AddClass<FloorIsLavaFlowServices, IFloorIsLavaViews, IViewPresentation,
               IBattleRoyaleProgression, IBattleRoyaleActivator, IInternetConnectionStatus,
               IAccount, ISharedViewControllersFactory, IFloorIsLavaViewAnimationState>(
        "FloorIsLavaFlowServices");
    c.AddClass<FloorIsLavaFlows, FloorIsLavaFlowServices>("FloorIsLavaFlows");
    c.AddClass<FloorIsLavaFeatureOutcome, FloorIsLavaFlows, FloorIsLavaPrize,
               IFloorIsLavaViewAnimationState>("FloorIsLavaFeatureOutcome")
        .As<ILevelFeatureOutcome>();
    c.AddClass<FloorIsLavaIntroPlacement, FloorIsLavaFlows, IFloorIsLavaReadyQuery,
               IBattleRoyaleProgression, FloorIsLavaAvatarSeedRetriever,
               IPlacementRunnableRegistry>("FloorIsLavaIntroPlacement");
    c.AddClass<FloorIsLavaPrizePlacement, FloorIsLavaPrize, FloorIsLavaFlows,
               IBattleRoyaleProgression, IBattleRoyaleActivator, IPlacementRunnableRegistry>(
        "FloorIsLavaPrizePlacement");
}

void RegisterFloorIsLavaClasses() {
    Kinds<BattleRoyaleCustomSettings>::Add<FloorIsLavaCustomSettings>("FloorIsLavaCustomSettings");
}

void RegisterFloorIsLavaEvents() { AddFloorIsLavaEvents(EventClasses::All()); }
