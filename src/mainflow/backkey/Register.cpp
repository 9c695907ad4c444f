#include "BackButtonSystem.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterBackKey(Container& c) {
    c.AddClass<BackButtonSystem, IViewStack>("BackButtonSystem");
    c.AddClass<ForegroundTriggeringSystem, IApplicationLifeCycleEvents>(
        "ForegroundTriggeringSystem");
}

void RegisterBackKeyClasses() {
    RegisterComponent<BackButtonTrigger>("BackButtonTrigger");
    RegisterComponent<ForegroundButtonTrigger>("ForegroundButtonTrigger");
}
