#include "ProgressionFeatureAssetsDownloader.h"

#include "ProgressionFeaturesConfig.h"
#include "cloud/content/AutomaticAssetBundles.h"
#include "cloud/content/ISystemContentLoader.h"
#include "cloud/themes/AssetSyncEvents.h"
#include "level/next/IMainProgressionModel.h"

bool ShouldPrepare(const ProgressionFeatureAssetsServices& services, const std::string& featureId) {
    const auto entry = services.config.TryGetEnabled(featureId);
    return entry && entry->ShouldPrepare(services.mainProgressionModel.GetProgress());
}

// The list of themes comes with the manifest, behind the loading screen: the first look is taken
// when everything has been asked for.
ProgressionFeatureAssetsDownloader::ProgressionFeatureAssetsDownloader(
    std::string featureId, const IFeatureAssetsAvailability& assets,
    const IAssetIdentifierProvider& identifier, const ProgressionFeatureAssetsServices& services)
    : featureId_(std::move(featureId)),
      assets_(assets),
      identifier_(identifier),
      s_(services),
      connections_{
          s_.mainProgressionModel.ProgressChanged.Connect([this] { TryScheduleDownload(); }),
          s_.assetSyncEvents.AssetsSynced.Connect([this] { TryScheduleDownload(); })} {}

void ProgressionFeatureAssetsDownloader::TryScheduleDownload() {
    if (downloadInProgress_ || !identifier_.CanProvide() || assets_.AreAssetsAvailable() ||
        !ShouldPrepare(s_, featureId_))
        return;
    downloadInProgress_ = true;
    s_.backgroundTaskRunner.AddTask(identifier_.Get().Id, Download());
}

// What fails is tried again with the next level.
Routine ProgressionFeatureAssetsDownloader::Download() {
    co_yield OnExit([this] { downloadInProgress_ = false; });
    if (!assets_.AreAssetsAvailable()) co_yield s_.archives.Get(identifier_.Get()).Download();
    if (assets_.AreAssetsAvailable()) s_.assetSyncEvents.AssetsSynced.Raise();
}
