// Fetches the art of a feature some levels before it is needed. It only fills the cache: nothing of
// it is in memory before the feature shows itself.
#pragma once
#include "cloud/themes/IAssetIdentifierProvider.h"
#include "cloud/themes/IFeatureAssets.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <string>

struct AssetSyncEvents;
struct IAutomaticAssetBundlesAccessRepository;
struct IBackgroundTaskRunner;
struct IMainProgressionModel;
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
    void TryScheduleDownload();
    Routine Download();

    const std::string featureId_;
    const IFeatureAssetsAvailability& assets_;
    const IAssetIdentifierProvider& identifier_;
    const ProgressionFeatureAssetsServices& s_;
    bool downloadInProgress_ = false;
    const Connection connections_[2];
};
