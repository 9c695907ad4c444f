// Groups the classes of this folder into a system, as the game registers it.
#pragma once
#include "AssetBundleDownloader.h"
#include "BundleCache.h"

struct AssetBundleSystem {
    explicit AssetBundleSystem(IAnalytics& analytics)
        : reporter(analytics), assetBundleDownloader(cache, reporter, statsTracker) {}

    BundleCache cache;
    DownloadReporter reporter;
    DownloadStatsTracker statsTracker;
    AssetBundleDownloader assetBundleDownloader;
};
