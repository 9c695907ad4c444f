#include "InstallId.h"
#include "InstallTime.h"
#include "PreferencesSaveWindow.h"
#include "StoreCommands.h"
#include "TimeTracker.h"
#include "boot/di/Container.h"

void RegisterStore(Container& c) {
    c.AddClass<PreferencesSaveWindow>("PreferencesSaveWindow");
    c.AddClass<InstallId>("InstallIdSystemBuilder").As<IInstallId>();
    c.AddClass<InstallTime>("InstallTimeTrackingSystemBuilder").As<IInstallTime>();
    c.AddClass<TimeTracker, IApplicationLifeCycleEvents>("TimeTrackingSystemBuilder")
        .As<ITimeTracker, TimeTracker>();
    c.AddClass<StoreCommands, Commands, TimeTracker>("StoreCommands");
}
