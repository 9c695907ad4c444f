#include "SuperMagicClientSystem.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"
#include "foundation/flows/flow.h"
#include "level/session/ILevelFlowStarter.h"
#include "liveops/supermagic/SuperMagicFeature.h"
#include "ui/views/stack/IViewPresentation.h"

void RegisterSuperMagicViews(Container& c) {
    c.AddClass<SuperMagicViewServices, IViewPresentation, ILevelFlowStarter>(
         "SuperMagicViewServices")
        .As<SuperMagicViewServices>();
    c.AddClass<SuperMagicClientServices, IPlacementRunnableRegistry, IFeatureSideButtonsRegistry,
               IFeatureSideButtonAnimatorRegistry, IConsequenceRegistry,
               IMainPreAttemptRunnerSubFlowRegistry, IFlowStack, ISuperMagic, SuperMagicActivation,
               SuperMagicViewServices>("SuperMagicClientServices")
        .As<SuperMagicClientServices>();
    c.AddClass<SuperMagicClientSystem, SuperMagicClientServices>("SuperMagicClientSystem");
    c.AddClass<ComponentInjector<SuperMagicWidget, ISuperMagic>, ISuperMagic>(
        "SuperMagicWidgetHandler");
}

void RegisterSuperMagicViewClasses() {
    RegisterComponent<SuperMagicFeatureButton>("SuperMagicFeatureButton");
    RegisterComponent<SuperMagicGameObjectActivatorWidget>("SuperMagicGameObjectActivatorWidget");
    RegisterComponent<SuperMagicInfoButtonWidget>("SuperMagicInfoButtonWidget");
    RegisterComponent<SuperMagicProgressBarWidget>("SuperMagicProgressBarWidget");
    RegisterComponent<SuperMagicProgressTextWidget>("SuperMagicProgressTextWidget");
    RegisterComponent<SuperMagicView>("SuperMagicView");
}
