/*
 * Decides from the configuration and the player's progress when a feature's assets should be
 * fetched, and leaves the download to FeatureArchiveDownloader.
 */
#include "ProgressionFeatureAssetsDownloader.h"

#include "ProgressionFeaturesConfig.h"
#include "level/next/IMainProgressionModel.h"

bool ShouldDownloadAssets(const ProgressionFeatureAssetsServices& services,
                          const std::string& featureId) {
    const auto entry = services.config.TryGetEnabled(featureId);
    return entry && entry->ShouldDownloadAssets(services.mainProgressionModel.GetProgress());
}

ProgressionFeatureAssetsDownloader::ProgressionFeatureAssetsDownloader(
    std::string featureId, const IFeatureAssetsAvailability& assets,
    const IAssetIdentifierProvider& identifier, const ProgressionFeatureAssetsServices& services)
    : downloader_(
          identifier,
          [&assets, &services, id = std::move(featureId)] {
              // Evaluated at each call, so progress made later counts. The lambda owns the id, but
              // assets and services are references and must outlive the downloader.
              return !assets.AreAssetsAvailable() && ShouldDownloadAssets(services, id);
          },
          services.archives, services.backgroundTaskRunner, services.mainProgressionModel,
          services.assetSyncEvents) {}
