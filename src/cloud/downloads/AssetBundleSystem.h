// Puts the classes of this folder together into the one system that the game registers.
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
