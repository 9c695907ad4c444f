#include "ScenarioView.h"
#include "ViewFrameworkSystem.h"
#include "ViewMarkers.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterViewFramework(Container& c) {
    constexpr auto name = "ViewFrameworkSystemBuilder";
    c.Add<ViewFrameworkSystem>(name);
    c.Provides(name, &ViewFrameworkSystem::baseViewStack).As<IViewStack>();
    c.Provides(name, &ViewFrameworkSystem::viewStackFactory).As<IViewStackFactory>();
    c.Provides(name, &ViewFrameworkSystem::viewStackEvents).As<IViewPresentationEvents>();
    c.Provides(name, &ViewFrameworkSystem::viewLayerFactory).As<IViewLayerFactory>();
    c.Provides(name, &ViewFrameworkSystem::viewPresentation).As<IViewPresentation>();
    c.Provides(name, &ViewFrameworkSystem::viewFrameworkDebug);
}

void RegisterViewFrameworkClasses() {
    RegisterComponent<BaseViewCamera>("BaseViewCamera");
    RegisterComponent<DisableViewBlocking>("DisableViewBlocking");
    RegisterComponent<ScenarioView>("ScenarioView");
    RegisterComponent<ViewInputAlwaysActive>("ViewInputAlwaysActive");
}
