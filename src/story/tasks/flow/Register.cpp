#include "AutoCutsceneRunner.h"
#include "ChooseTaskFlow.h"
#include "ChooseTaskRegistries.h"
#include "IChooseTaskEvents.h"
#include "IPlayCutsceneEvents.h"
#include "IStoryBeginning.h"
#include "ITaskDebugInfoProvider.h"
#include "ITaskFlowEvents.h"
#include "PlayCutsceneFlow.h"
#include "TaskActionRunner.h"
#include "TaskFlow.h"
#include "TaskHandlerRegistries.h"
#include "TaskPlayer.h"
#include "boot/di/Container.h"

void RegisterTaskFlow(Container& c) {
    c.AddClass<ITaskFlowEvents>("TaskFlowEvents").As<ITaskFlowEvents>();
    c.AddClass<TaskActionRunner>("TaskActionRunner").As<ITaskActionRunner>();
    c.AddClass<ChosenTaskCompletedHandlerRegistry>("ChosenTaskCompletedHandlerRegistry")
        .As<IChosenTaskCompletedHandlerRegistry, IChosenTaskCompletedHandler>();
    c.AddClass<TaskButtonHandlerRegistry>("TaskButtonHandlerRegistry")
        .As<ITaskButtonHandlerRegistry, ITaskButtonHandler>();

    c.AddClass<TaskFlowServices, IChooseTaskFlowFactory, IPlayCutsceneFlowFactory, ITaskEvents,
               ITaskFlowEvents, IChosenTaskCompletedHandler, IPlayCutsceneEvents>(
         "TaskFlowServices")
        .As<TaskFlowServices>();
    c.AddClass<TaskFlowFactory, TaskFlowServices>("TaskFlowFactory").As<ITaskFlowFactory>();
    c.AddClass<TaskFlowInitializer, IEpisodeModel, IFlowStack, ITaskFlowFactory, ITaskTreeFactory>(
         "TaskFlowInitializer")
        .As<ITaskFlowInitializer>();
    c.AddClass<LastTaskCompletedTaskFlowStarter, ITaskFlowFactory, IPlayCutsceneEvents, IFlowStack,
               IEpisodeModel, IFirstTaskEvaluator, ITaskActionRunner>(
        "LastTaskCompletedTaskFlowStarter");
}

void RegisterChoosingTasks(Container& c) {
    c.AddClass<IChooseTaskEvents>("ChooseTaskEvents").As<IChooseTaskEvents>();
    c.AddClass<ChooseTaskFlowHandlerRegistry>("ChooseTaskFlowHandlerRegistry")
        .As<IChooseTaskFlowHandlerRegistry>();
    c.AddClass<ChooseTaskButtonFactoryRegistry>("ChooseTaskButtonFactoryRegistry")
        .As<IChooseTaskButtonFactoryRegistry, IChooseTaskButtonFactory>();
    c.AddClass<PurchaseTaskServices, IViewStack, IInventoryService, IChooseTaskEvents,
               ISpendItemAnimationFlowFactory, IUserSettings>("PurchaseTaskServices")
        .As<PurchaseTaskServices>();
    c.AddClass<PurchaseTaskControllerFactory, PurchaseTaskServices, IFirstTaskEvaluator,
               IEpisodeModel, ITaskCostCalculator>("PurchaseTaskControllerFactory")
        .As<IPurchaseTaskControllerFactory>();
    c.AddClass<ChooseTaskServices, ITaskIconDatabase, ITaskProgressionCalculator,
               IViewFocusAnimatorController, IChooseTaskFlowHandlerRegistry, IStoryTaskTypeProvider,
               IChooseTaskButtonFactory, IViewPresentation, IActiveTaskCollection,
               IPurchaseTaskControllerFactory, ITaskCostCalculator, ITaskButtonHandler,
               IGameItemVisualsFactory, IFirstTaskEvaluator, ITaskProgressBarController>(
         "ChooseTaskServices")
        .As<ChooseTaskServices>();
    c.AddClass<ChooseTaskFlowFactory, ChooseTaskServices>("ChooseTaskFlowFactory")
        .As<IChooseTaskFlowFactory>();
}

void RegisterPlayingTasks(Container& c) {
    c.AddClass<IPlayCutsceneEvents>("PlayCutsceneEvents").As<IPlayCutsceneEvents>();
    c.AddClass<NoTaskDebugInfoProvider>("NoTaskDebugInfoProvider").As<ITaskDebugInfoProvider>();
    c.AddClass<PlayCutsceneServices, IViewStack, IPlayCutsceneEvents, ICutsceneFactory,
               ITaskDebugInfoProvider, IHomeEpisodeFlowController, IBackgroundCutsceneController,
               ITransitionController, IAutoCutsceneRunner, ICustomizationCameraAnimatorFactory,
               TaskSkipAnalytics, ISharedViewControllersFactory>("PlayCutsceneServices")
        .As<PlayCutsceneServices>();
    c.AddClass<PlayCutsceneFlowFactory, PlayCutsceneServices>("PlayCutsceneFlowFactory")
        .As<IPlayCutsceneFlowFactory>();
    c.AddClass<StoryBeginning>("StoryBeginning").As<IStoryBeginning>();
    c.AddClass<AutoCutsceneRunner, IEpisodeModel, IPlayCutsceneEvents, ITaskTreeFactory,
               IViewFocusAnimatorController, IMainFlowEvents, IStoryBeginning>("AutoCutsceneRunner")
        .As<IAutoCutsceneRunner, AutoCutsceneRunner>();
    // The runner and the factory need each other.
    c.AddClass<AutoCutscenesHookup, AutoCutsceneRunner, IPlayCutsceneFlowFactory>(
        "AutoCutscenesHookup");
}

void RegisterTaskPlayer(Container& c) {
    c.AddClass<TaskPlayerServices, Commands, IEpisodeModel, ITaskTreeFactory, ITaskFlowInitializer,
               IPurchaseTaskControllerFactory, ITaskCostCalculator, IInventoryService, IFlowStack,
               IViewStack, IViewAnimationQuerying, IMainViewController, IAutoCutsceneRunner,
               ISkipController>("TaskPlayerServices")
        .As<TaskPlayerServices>();
    c.AddClass<TaskPlayer, TaskPlayerServices>("TaskPlayer");
}
