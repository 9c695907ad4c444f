/*
 * Registers the services of the main flow in the container and names its component classes.
 * AddClass lists a class and then the types it is built from, and As names the interface under
 * which others get it. The flow stack, full screen and pause blur systems are added as whole
 * objects instead, and Provides then hands out one member of each.
 */
#include "FlyingLifeIcon.h"
#include "MainFlow.h"
#include "MainFlowCommands.h"
#include "MainFlowPlacementsInvoker.h"
#include "MainView.h"
#include "PauseBlur.h"
#include "TutorialBlocker.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "foundation/flows/flow_stack.h"
#include "foundation/flows/full_screen_manager.h"

void RegisterMainFlow(Container& c) {
    c.Add<FlowStackSystem>("FlowStackSystemBuilder");
    // Finds the system by the string that Add was given, so the two strings must be changed
    // together.
    c.Provides("FlowStackSystemBuilder", &FlowStackSystem::flowStack);
    c.Add<FullScreenSystem, IFullScreenTransition>("FullScreenSystemBuilder");
    c.Provides("FullScreenSystemBuilder", &FullScreenSystem::fullScreenManager);

    c.AddClass<MainViewController>("MainViewController").As<IMainViewController>();
    // The interface is registered as its own class, so it can't gain pure virtual methods while
    // this line stands.
    c.AddClass<IMainFlowEvents>("MainFlowEvents").As<IMainFlowEvents>();
    c.AddClass<MainFlowPlacementsInvoker, IPlacementRunner, IViewStack, ITaskActionRunner,
               IFeatureSideButtonAnimatorEvents>("MainFlowPlacementsInvoker")
        .As<IMainFlowPlacementsInvoker>();
    // Gathers what the flow needs in one object, so that MainFlowFactory below has a single
    // dependency.
    c.AddClass<MainFlowServices, IViewStack, IFullScreenManager, IAutoCutsceneRunner,
               IHomeEpisodeFlowController, ILocationCamera, IPlayCutsceneEvents, ITutorialInvoker,
               ITutorials, ITransitionController, ITaskActionRunner, IMainFlowPlacementsInvoker,
               IMainFlowEvents, IBackgroundCutsceneController, IFeatureSideButtonAnimatorEvents,
               IFeatureSideButtonAnimationsInvoker, IFeatureActivatorRunner, IViewStackEvents,
               IApplicationLifeCycleEvents, IEpisodeEvents, IMainViewController>("MainFlowServices")
        .As<MainFlowServices>();
    c.AddClass<MainFlowFactory, MainFlowServices>("MainFlowSystemBuilder").As<IMainFlowFactory>();
    c.AddClass<MainFlowDownloads, IEpisodesDownloaderControl>("MainFlowDownloads");
    c.AddClass<MainFlowCommands, Commands, IFullScreenManager, IMainFlowEvents,
               IMainFlowPlacementsInvoker, IMainViewController, IFlowStack, IViewStack>(
        "MainFlowCommands");
    c.AddClass<TutorialBlockerPlacementRunnable, ITutorials, IPlacementRunnableRegistry>(
        "TutorialBlockerPlacementRunnable");
    c.Add<PauseBlurSystem, ILocationCamera, IPauseController, IDeviceTier>(
        "PauseBlurSystemBuilder");
    c.Provides("PauseBlurSystemBuilder", &PauseBlurSystem::pauseBlurController)
        .As<IPauseBlurController>();
}

// Needs no container, because components are made by their class name and not from services.
void RegisterMainFlowClasses() {
    RegisterComponent<MainView>("MainView");
    RegisterComponent<HidesMainView>("HidesMainView");
    RegisterComponent<PauseBlurWidget>("PauseBlurWidget");
    RegisterComponent<FlyingLifeIcon>("FlyingLifeIcon");
    RegisterComponent<FlyingLifeSample>("FlyingLifeSample");
}
