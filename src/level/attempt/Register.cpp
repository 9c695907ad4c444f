#include "LevelPlayConfigFactory.h"
#include "NoPauseLevelView.h"
#include "PlayedLevel.h"
#include "VisualAttemptFlowPoints.h"
#include "boot/di/Container.h"

void RegisterLevelAttempt(Container& c) {
    c.AddClass<LevelPlayConfigFactory>("LevelPlayConfigFactory").As<ILevelPlayConfigFactory>();
    c.AddClass<VisualAttemptFlowPoints, ILevelPlayConfigFactory, IVisualReminders,
               ITransitionController, ILevelTransitionsConfig>("VisualAttemptFlowPoints")
        .As<IVisualAttemptFlowPoints>();
    c.AddClass<NoPauseLevelViewFactory>("NoPauseLevelView").As<IPauseLevelViewControllerFactory>();

    c.AddClass<RunningAttempt>("RunningAttempt").As<RunningAttempt>();
    c.AddClass<LevelAttemptServices, IGameboardAccess, ILevelInfoFetcher,
               IPauseLevelViewControllerFactory, ITutorialVisualsFactory, IWinStreakProgression,
               IViewPresentationEvents, ICollectionEvents, ICollectionEventsListener,
               IPreAttemptRunnerFactory, ILevelAttemptProgressionWriter, IVisualAttemptFlowPoints,
               ILevelAttemptViewsControllersFactory, ILevelPlayConfigFactory,
               IGameViewContentAssetsFactory, ILevelTransitionsController, ILevelBackground,
               IInventoryService, IBoosterModel, ILevelAttemptsEvents,
               IAddContinueBoostersFlowFactory, IMagicTournamentGameboardListener,
               IMagicTournamentCollectionEffects, IMovesAdjustment, IAddPreGameBoosterFlowFactory,
               ISharedViewControllersFactory>("LevelAttemptServices")
        .As<LevelAttemptServices>();
    c.AddClass<LevelAttemptFlowFactory, LevelAttemptServices, RunningAttempt,
               ILevelAttemptFlowFactoryRegistry>("LevelAttemptFlowSystem");

    c.AddClass<PlayedLevelServices, Commands, IFlowStack, IViewStack, IViewAnimationQuerying,
               IMainViewController, ILevelSessionEvents, ILevelInfoFetcher, RunningAttempt>(
         "PlayedLevelServices")
        .As<PlayedLevelServices>();
    c.AddClass<PlayedLevel, PlayedLevelServices>("PlayedLevel").As<PlayedLevel>();
}
