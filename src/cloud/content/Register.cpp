#include "MockAssetBundles.h"
#include "SystemContentLoader.h"
#include "boot/di/Container.h"

void RegisterContentLoading(Container& c) {
    constexpr auto name = "SystemContentLoaderSystemComposer";
    c.AddClass<BackgroundTaskControl>("BackgroundTaskControl").As<IBackgroundTaskControl>();
    c.Add<SystemContentLoaderSystem, ISystemContentLoaderConfiguration, IBackgroundTaskControl>(
        name);
    c.Gives(name, &SystemContentLoaderSystem::systemContentLoader).As<ISystemContentLoader>();
    c.Gives(name, &SystemContentLoaderSystem::backgroundTaskRunner).As<IBackgroundTaskRunner>();
    c.AddClass<MockAssetBundles>("MockAssetBundles").As<IManualAssetBundlesHandler>();
}
