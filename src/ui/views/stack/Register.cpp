#include "ScenarioView.h"
#include "ViewFrameworkSystem.h"
#include "ViewMarkers.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterViewFramework(Container& c) {
    constexpr auto name = "ViewFrameworkSystemBuilder";
    c.Add<ViewFrameworkSystem>(name);
    c.Gives(name, &ViewFrameworkSystem::baseViewStack).As<IViewStack>();
    c.Gives(name, &ViewFrameworkSystem::viewStackFactory).As<IViewStackFactory>();
    c.Gives(name, &ViewFrameworkSystem::viewStackEvents).As<IViewPresentationEvents>();
    c.Gives(name, &ViewFrameworkSystem::viewLayerFactory).As<IViewLayerFactory>();
    c.Gives(name, &ViewFrameworkSystem::viewPresentation).As<IViewPresentation>();
    c.Gives(name, &ViewFrameworkSystem::viewFrameworkDebug);
}

void RegisterViewFrameworkClasses() {
    RegisterComponent<BaseViewCamera>("BaseViewCamera");
    RegisterComponent<DisableViewBlocking>("DisableViewBlocking");
    RegisterComponent<ScenarioView>("ScenarioView");
    RegisterComponent<ViewInputAlwaysActive>("ViewInputAlwaysActive");
}
