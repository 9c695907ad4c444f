// Plain classes of other rooms that the program shares, and those that stand in for modules to
// come.
#include "BootContentLoader.h"
#include "BootResultEvent.h"
#include "DefaultCommands.h"
#include "ReflectionCommands.h"
#include "analytics/events/EventClasses.h"
#include "analytics/pipeline/AnalyticsContextProvider.h"
#include "boot/constants/Constants.h"
#include "boot/di/Container.h"
#include "boot/loading/BootPlayButtonControl.h"
#include "boot/loading/BootView.h"
#include "boot/loading/LoadingPerformanceAnalytics.h"
#include "boot/loading/LoadingTexts.h"
#include "boot/loading/SystemsResolvedEvent.h"
#include "boot/restart/RebootEvents.h"
#include "cloud/content/ISystemContentLoader.h"
#include "cloud/content/MockAssetBundles.h"
#include "diagnostics/tier/NoTier.h"
#include "economy/items/IInventoryManager.h"
#include "engine/motion/scene_object_animations.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "foundation/flows/flow_stack.h"
#include "foundation/flows/full_screen_manager.h"
#include "level/next/MainLevels.h"
#include "liveops/features/FeatureSyncPoints.h"
#include "liveops/outreach/LiveVersionManager.h"
#include "liveops/outreach/LoggedStoreLauncher.h"
#include "story/characters/NoCharacters.h"
#include "story/episodes/NoEpisodes.h"
#include "story/episodes/NoGeneratedContent.h"
#include "story/locations/NoLocations.h"
#include "ui/views/canvas/CameraFade.h"
#include "ui/views/toolkit/SharedViewControllers.h"

// ---------------------------------------------------------------- shared
void RegisterFlows(Container& c) {
    c.Add<FlowStackSystem>("FlowStackSystemBuilder");
    c.Gives("FlowStackSystemBuilder", &FlowStackSystem::flowStack);
    c.Add<FullScreenSystem, IFullScreenTransition>("FullScreenSystemBuilder");
    c.Gives("FullScreenSystemBuilder", &FullScreenSystem::fullScreenManager);
}

void RegisterObjectAnimations(Container& c) {
    constexpr auto name = "SceneObjectAnimationsSystemBuilder";
    c.Add<SceneObjectAnimationsSystem>(name);
    c.Gives(name, &SceneObjectAnimationsSystem::logicRegistry)
        .As<ISceneObjectAnimationLogicRegistry>();
    c.Gives(name, &SceneObjectAnimationsSystem::playerFactory)
        .As<ISceneObjectAnimationPlayerFactory>();
}

void RegisterBootGlue(Container& c) {
    c.AddClass<RebootEvents>("RebootEvents").As<RebootEvents>();
    c.AddClass<AnalyticsContextProvider, IFlowStack>("AnalyticsContextProvider")
        .As<IAnalyticsContextProvider>();
    c.AddClass<FeatureSyncPoints, IFullScreenManager>("FeatureManagerSyncPointsSystemBuilder")
        .As<IFeatureSyncPoints>();
}

void RegisterBootPlayButton(Container& c) {
    c.AddClass<BootPlayButtonControl, IMainProgressionModelWriter>("BootPlayButtonControl")
        .As<IBootPlayButtonControl>();
}

void RegisterBootContentLoader(Container& c) {
    c.AddClass<BootContentLoader, IMainFlowFactory, IFlowStack, IViewStack, IViewPresentation,
               IBootFlowFactory, ISystemContentLoader, IEpisodeSwitcher, IAppUpdateFlowFactory,
               IBackgroundTaskControl, ILiveVersionManager, RebootEvents>("BootStrappingSystem")
        .As<BootContentLoader>();
}

void RegisterBootClasses() {
    EventClasses::All().Add<ClientErrorEvent>();
    EventClasses::All().Add<BootResultEvent>();
    EventClasses::All().Add<SystemsResolvedEvent>();
    AddLoadingEvents(EventClasses::All());
    RegisterData<Constants>(Constants::path);
}

void RegisterLoadingClasses() {
    RegisterComponent<BootView>("BootView");
    RegisterComponent<GenericLoadingTextWidget>("GenericLoadingText");
    RegisterData<LoadingProgressTextDatabase>(LoadingProgressTextDatabase::path);
}

void RegisterDefaultCommands(Container& c) {
    c.AddClass<DefaultCommandHandlers, Commands, IInventoryManager, IMainProgressionModelWriter,
               IMainLevels>("DefaultCommandHandlers");
}

void RegisterReflection(Container& c) {
    c.AddClass<ReflectionCommands, Commands, ICameraFade, IRandom>("RuntimeConsoleSystemBuilder");
}

// ---------------------------------------------------------------- stand-ins
void RegisterStandIns(Container& c) {
    c.AddClass<NoEpisodes>("NoEpisodes").As<IEpisodeSwitcher>();
    c.AddClass<NoGeneratedContent>("NoGeneratedContent").As<IEpisodeContentPreloaderRegistry>();
    c.AddClass<NoCharacters>("NoCharacters").As<ICharacterPlacementController>();
    c.AddClass<NoLocations>("NoLocations").As<ILocationSwitcher>();
    c.AddClass<LoggedStoreLauncher>("LoggedStoreLauncher").As<IStoreLauncher>();
    c.AddClass<NoTier>("NoTier").As<IDeviceTier>();
    c.AddClass<MockAssetBundles>("MockAssetBundles").As<IManualAssetBundlesHandler>();
    c.AddClass<ZenthraUi::SpinnerViewControllerTemp>("SpinnerViewControllerTemp")
        .As<ZenthraUi::ISpinnerViewController>();
    c.AddClass<ZenthraUi::BasicDialogViewControllerTemp>("BasicDialogViewControllerTemp")
        .As<ZenthraUi::IBasicDialogViewController>();
}
