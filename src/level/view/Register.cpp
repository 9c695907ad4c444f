/*
 * Makes the level's view code known to the rest of the program, in two independent functions.
 * RegisterLevelView tells the container which classes to build, from which dependencies, and under
 * which interfaces to offer them. RegisterLevelViewClasses gives the node components their names.
 */
#include "GameViewContentFactories.h"
#include "GameViewController.h"
#include "GameboardElements.h"
#include "LevelBackground.h"
#include "PlayLevelButton.h"
#include "StoryPlaceImage.h"
#include "ViewInputBlockingListener.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"
#include "level/flow/ILevelFlowNeighbours.h"

void RegisterLevelView(Container& c) {
    // One class answers for three interfaces, so code that registers a factory and code that asks
    // for content both arrive at GameViewContentFactories.
    c.AddClass<GameViewContentFactories>("GameViewContentFactories")
        .As<IGameViewContentFactory, IGameViewContentFactoryRegistry,
            IGameViewContentAssetsFactory>();
    c.AddClass<LevelAttempControllersFactory, IViewPresentation, IBoosterStateInfoFactory,
               IIngameBoosterControllerFactory, IBoosterModel>("LevelAttemptViewControllersSystem")
        .As<ILevelAttemptViewsControllersFactory>();
    c.AddClass<LevelBackground, IViewPresentation>("LevelBackground").As<ILevelBackground>();
    // The types after the class follow the order of its constructor's parameters, so change both
    // together. There is no As, because the handler works through lifecycle callbacks and isn't
    // offered under an interface.
    c.AddClass<PlayLevelButtonLifecycleHandler, IMainProgressionModel, ILevelFlowStarter,
               IMainFlowPlacementsInvoker>("PlayLevelButtonLifecycleHandler");
    // The string is only the name of the entry; the class that gets built is the generic
    // ComponentInjector.
    c.AddClass<ComponentInjector<IInjectLevelFlowActiveTasksCounter, ILevelFlowActiveTasksCounter>,
               ILevelFlowActiveTasksCounter>("LevelFlowActiveTasksCounterLifeCycleHandler");
    // Gives StoryPlaceImage its ILocationSwitcher, through IInjectStoryPlace.
    c.AddClass<ComponentInjector<IInjectStoryPlace, ILocationSwitcher>, ILocationSwitcher>(
        "StoryPlaceInjector");
}

void RegisterLevelViewClasses() {
    GameboardOverlayFader::AddShaders();
    // The class is an empty marker, but ViewInputBlockingListener searches views for it.
    RegisterComponent<BlockGameboardInput>("BlockGameboardInput");
    RegisterComponent<GameView>("GameView");
    RegisterComponent<GameboardOverlay>("GameboardOverlay");
    RegisterComponent<GameboardOverlayFader>("GameboardOverlayFader");
    RegisterComponent<GameboardPosition>("GameboardPosition");
    RegisterComponent<GameboardPositionFromAnchor>("GameboardPositionFromAnchor");
    RegisterComponent<GameboardScaler>("GameboardScaler");
    RegisterComponent<GameboardView>("GameboardView");
    RegisterComponent<LevelAssetInfoView>("LevelAssetInfoView");
    RegisterComponent<MainGameViewContent>("MainGameViewContent");
    RegisterComponent<MainGameViewContentBackground>("MainGameViewContentBackground");
    RegisterComponent<GameBackgroundView>("GameBackgroundView");
    RegisterComponent<PlayLevelButton>("PlayLevelButton");
    RegisterComponent<StoryPlaceImage>("StoryPlaceImage");
}
