#include "LevelCommands.h"
#include "LevelPlayConfigFactory.h"
#include "MainContinueFlow.h"
#include "PauseLevel.h"
#include "VisualAttemptFlowPoints.h"
#include "boot/configuration/ConfigurationSections.h"

static void RegisterContinueOffers(Container& c) {
    AddSection<OutOfMovesConfig>(c, "OutOfMovesConfig");
    c.AddClass<ContinueResolver, IInventoryManager, IShopViewFlowFactory>("ContinueResolver")
        .As<IContinueResolver>();
    c.AddClass<OutOfMovesServices, IViewPresentation, IContinueResolver,
               IConfigGetter<OutOfMovesConfig>, IConsequences, ISpendItemAnimationFlowFactory,
               IInventoryManager, IQuickRefillEvents, IRewardedAdsViewControllerFactory>(
         "OutOfMovesServices")
        .As<OutOfMovesServices>();
    c.AddClass<MainContinueFlowFactory, OutOfMovesServices, IContinueFlowFactoryRegistry>(
        "MainContinueFlowSystem");
}

void RegisterLevelAttempt(Container& c) {
    RegisterContinueOffers(c);
    c.AddClass<LevelPlayConfigFactory>("LevelPlayConfigFactory").As<ILevelPlayConfigFactory>();
    c.AddClass<VisualAttemptFlowPoints, ILevelPlayConfigFactory, IVisualReminders,
               ITransitionController, ILevelTransitionsConfig>("VisualAttemptFlowPoints")
        .As<IVisualAttemptFlowPoints>();
    c.AddClass<AbandonLevelViewControllerFactory, IViewPresentation, IConsequences>(
         "AbandonLevelSystemBuilder")
        .As<IAbandonLevelViewControllerFactory>();
    c.AddClass<PauseLevelViewControllerFactory, IAbandonLevelViewControllerFactory,
               IViewPresentation>("PauseLevelSystemBuilder")
        .As<IPauseLevelViewControllerFactory>();

    c.AddClass<RunningAttempt, IConsequenceRegistry>("RunningAttempt").As<RunningAttempt>();
    c.AddClass<LevelAttemptCoreServices, ILevelInfoFetcher, IGameboardAccess, IMovesAdjustment,
               IDynamicDifficultyAdjustmentFacade, IInventoryService, IBoosterModel>(
         "LevelAttemptCoreServices")
        .As<LevelAttemptCoreServices>();
    c.AddClass<LevelAttemptServices, LevelAttemptCoreServices, IPauseLevelViewControllerFactory,
               ITutorialVisualsFactory, IWinStreakProgression, IViewPresentationEvents,
               IPreAttemptRunnerFactory, ILevelAttemptProgressionWriter, IVisualAttemptFlowPoints,
               ILevelAttemptViewsControllersFactory, ILevelPlayConfigFactory,
               IGameViewContentAssetsFactory, ILevelTransitionsController, ILevelBackground,
               IAddContinueBoostersFlowFactory, IAddPreGameBoosterFlowFactory,
               ISharedViewControllersFactory, IAbandonLevelViewControllerFactory, IConsequences,
               IPauseBlurController>("LevelAttemptServices")
        .As<LevelAttemptServices>();
    c.AddClass<LevelAttemptFlowFactory, LevelAttemptServices, RunningAttempt,
               ILevelAttemptFlowFactoryRegistry>("LevelAttemptFlowSystem");

    c.AddClass<PlayedLevelServices, Commands, IFlowStack, IViewStack, IMainViewController,
               ILevelSessionEvents, ILevelInfoFetcher, RunningAttempt, IBoosterModel>(
         "PlayedLevelServices")
        .As<PlayedLevelServices>();
    c.AddClass<LevelCommands, PlayedLevelServices>("LevelCommands");
}
