#include "FlyingLifeIcon.h"
#include "MainFlow.h"
#include "NoMainFlowPlacements.h"
#include "NoPauseBlur.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "foundation/flows/flow_stack.h"
#include "foundation/flows/full_screen_manager.h"

void RegisterMainFlow(Container& c) {
    c.Add<FlowStackSystem>("FlowStackSystemBuilder");
    c.Gives("FlowStackSystemBuilder", &FlowStackSystem::flowStack);
    c.Add<FullScreenSystem, IFullScreenTransition>("FullScreenSystemBuilder");
    c.Gives("FullScreenSystemBuilder", &FullScreenSystem::fullScreenManager);

    constexpr auto name = "MainFlowSystemBuilder";
    c.Add<MainFlowSystem, IViewStack, IFullScreenManager, ITransitionController>(name);
    c.Gives(name, &MainFlowSystem::mainFlowFactory);
    c.Gives(name, &MainFlowSystem::mainFlowEvents);
    c.Gives(name, &MainFlowSystem::mainViewController).As<IMainViewController>();

    c.AddClass<NoMainFlowPlacements>("NoMainFlowPlacements").As<IMainFlowPlacementsInvoker>();
    c.AddClass<NoPauseBlur>("NoPauseBlur").As<IPauseBlurController>();
}

void RegisterMainFlowClasses() {
    RegisterComponent<MainView>("MainView");
    RegisterComponent<FlyingLifeIcon>("FlyingLifeIcon");
    RegisterComponent<FlyingLifeSample>("FlyingLifeSample");
}
