#include "LiveVersionManager.h"
#include "LoggedStoreLauncher.h"
#include "cloud/sync/ConfigurationSections.h"

void RegisterOutreach(Container& c) {
    AddSection<LiveVersionConfig>(c, "LiveVersionConfig");
    c.AddClass<LiveVersionManager, IConfigGetter<LiveVersionConfig>, ISystemInfo>(
         "LiveVersionManagerSystemBuilder")
        .As<ILiveVersionManager>();
    c.AddClass<LoggedStoreLauncher>("LoggedStoreLauncher").As<IStoreLauncher>();
}
