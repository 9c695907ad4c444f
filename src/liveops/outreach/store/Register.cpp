#include "StoreLaunchers.h"
#include "boot/di/Container.h"

void RegisterStoreLaunchers(Container& c) {
    constexpr auto name = "AppStoreLauncherSystemBuilder";
    c.Add<AppStoreLauncherSystem>(name);
    c.Provides(name, &AppStoreLauncherSystem::storeLauncher);
}
