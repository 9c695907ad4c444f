// Fetches the art of a feature that opens at a level, once that is near.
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

// Whether the feature is on, and near enough.
bool ShouldPrepare(const ProgressionFeatureAssetsServices& services, const std::string& featureId);

class ProgressionFeatureAssetsDownloader {
public:
    ProgressionFeatureAssetsDownloader(std::string featureId,
                                       const IFeatureAssetsAvailability& assets,
                                       const IAssetIdentifierProvider& identifier,
                                       const ProgressionFeatureAssetsServices& services);

private:
    const FeatureArchiveDownloader downloader_;
};
