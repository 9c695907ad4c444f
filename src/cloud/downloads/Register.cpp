#include "AssetBundleSystem.h"
#include "DownloadEvents.h"
#include "DownloadRules.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"

void RegisterDownloads(Container& c) {
    c.AddClass<DownloadRules, IApplicationLifeCycleEvents>("DownloadRulesSystem")
        .As<IDownloadRules>();
    constexpr auto downloads = "AssetBundleSystemBuilder";
    c.Add<AssetBundleSystem, IAnalytics>(downloads);
    c.Provides(downloads, &AssetBundleSystem::cache);
    c.Provides(downloads, &AssetBundleSystem::statsTracker).As<IDownloadStatsTracker>();
    c.Provides(downloads, &AssetBundleSystem::assetBundleDownloader).As<IAssetBundleDownloader>();
}

void RegisterDownloadEvents() { AddDownloadEvents(EventClasses::All()); }
