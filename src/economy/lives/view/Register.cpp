#include "LivesFlow.h"
#include "LivesView.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "economy/lives/IFreeLivesFlow.h"
#include "economy/lives/ILivesTimer.h"
#include "economy/lives/IRequestLives.h"
#include "engine/node/component_classes.h"

void RegisterLivesView(Container& c) {
    c.AddClass<RefillLivesFlow, ILivesManager, IShopViewFlowFactory, IInventoryService,
               ILivesRules>("RefillLivesFlow")
        .As<RefillLivesFlow>();
    c.AddClass<LivesFlowServices, ILivesManager, IInventoryService, ILivesRules, IRequestLives,
               IFreeLivesFlow, IViewPresentation, ISpendItemAnimationFlowFactory, RefillLivesFlow>(
         "LivesFlowServices")
        .As<LivesFlowServices>();
    c.AddClass<LivesSystem, LivesFlowServices>("LivesSystem").As<ILivesFlowFactory>();
    c.AddClass<ComponentInjector<IInjectLivesTimer, ILivesTimer>, ILivesTimer>(
        "LivesTimerComponentLifecycleHandler");
    c.AddClass<ComponentInjector<RefillViewClock, ILivesManager>, ILivesManager>(
        "RefillViewLifeCycleHandler");
    c.AddClass<ComponentInjector<IInjectLivesFlowFactory, ILivesFlowFactory, IFlowStack>,
               ILivesFlowFactory, IFlowStack>("LivesFlowFactoryLifecycleHandler");
}

void RegisterLivesViewClasses() {
    RegisterComponent<FlyingHeartAnimation>("FlyingHeartAnimation");
    RegisterComponent<LivesFlowButton>("LivesFlowButton");
    RegisterComponent<LivesTimerLabel>("LivesTimerLabel");
    RegisterComponent<LivesView>("LivesView");
    RegisterComponent<RefillViewClock>("RefillViewClock");
}
