/*
 * Registers the back key system, which others get as IBackButtonEvents, the foreground system and
 * the view command, and names the two trigger components that the systems react to.
 */
#include "BackButtonSystem.h"
#include "UIVisibilityToggler.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterBackKey(Container& c) {
    c.AddClass<BackButtonSystem, IViewStack>("BackButtonSystem").As<IBackButtonEvents>();
    c.AddClass<ForegroundTriggeringSystem, IApplicationLifeCycleEvents>(
        "ForegroundTriggeringSystem");
    c.AddClass<UICommandsSystem, Commands, IViewStack>("UICommandsSystem");
}

void RegisterBackKeyClasses() {
    RegisterComponent<BackButtonTrigger>("BackButtonTrigger");
    RegisterComponent<ForegroundButtonTrigger>("ForegroundButtonTrigger");
}
