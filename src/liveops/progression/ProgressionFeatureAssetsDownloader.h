// Downloads a feature's assets before the player needs them.
#pragma once
#include "cloud/themes/FeatureArchiveDownloader.h"
#include "cloud/themes/IFeatureAssets.h"

#include <string>

struct IProgressionFeatureConfigGetter;

struct ProgressionFeatureAssetsServices {
    IAutomaticAssetBundlesAccessRepository& archives;
    IBackgroundTaskRunner& backgroundTaskRunner;
    IMainProgressionModel& mainProgressionModel;
    IProgressionFeatureConfigGetter& config;
    AssetSyncEvents& assetSyncEvents;
};

// True if the feature is enabled and the player has come near its level. Features without a preview
// are downloaded at any level.
bool ShouldDownloadAssets(const ProgressionFeatureAssetsServices& services,
                          const std::string& featureId);

class ProgressionFeatureAssetsDownloader {
public:
    ProgressionFeatureAssetsDownloader(std::string featureId,
                                       const IFeatureAssetsAvailability& assets,
                                       const IAssetIdentifierProvider& identifier,
                                       const ProgressionFeatureAssetsServices& services);

private:
    const FeatureArchiveDownloader downloader_;
};
