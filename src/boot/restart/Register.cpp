#include "AppUpdate.h"
#include "QuitGame.h"
#include "RebootSystem.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"

void RegisterRestart(Container& c) {
    constexpr auto update = "AppUpdateSystem";
    c.Add<AppUpdateSystem, ILiveVersionManager, IPlacementRunnableRegistry, IStoreLauncher>(update);
    c.Provides(update, &AppUpdateSystem::appUpdateFlowFactory).As<IAppUpdateFlowFactory>();

    c.AddClass<QuitGameSystem, IViewStack, IFlowStack>("QuitGameSystem");

    AddSection<RebootConfig>(c, "RebootConfig");
    c.AddClass<RebootEvents>("RebootEvents").As<RebootEvents>();
    c.AddClass<RebootSystem, IConfigGetter<RebootConfig>, IViewStack, RebootEvents>("RebootSystem");
}

void RegisterRestartClasses() {
    RegisterComponent<QuitGameInvoker>("QuitGameInvoker");
    RegisterComponent<QuitGameView>("QuitGameView");
    RegisterComponent<RebootView>("RebootView");
}
