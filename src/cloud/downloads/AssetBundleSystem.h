// The modules of this room, as the game is composed of them.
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
