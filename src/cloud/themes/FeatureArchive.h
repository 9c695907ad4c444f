// FeatureArchive checks whether the art of a feature with a single theme is here.
// FeatureArchiveLoader fetches it some levels before the player needs it, so that the first run can
// begin at once.
#pragma once
#include "FeatureArchiveDownloader.h"
#include "FeatureAssets.h"

class FeatureArchive {
public:
    FeatureArchive(const FeatureAssetsServices& services, std::string featureName)
        : archives_(services.archives), identifier(services.identifiers, std::move(featureName)) {}
    bool IsAvailable() const {
        return identifier.CanProvide() && archives_.CanGetBundle(identifier.Get());
    }

private:
    const IAssetBundleProvider& archives_;

public:
    const SingleAssetIdentifierProvider identifier;
};

class FeatureArchiveLoader {
public:
    // unlocksAtLevel is called each time, because settings may change.
    FeatureArchiveLoader(const FeatureArchive& archive,
                         IAutomaticAssetBundlesAccessRepository& archives,
                         IBackgroundTaskRunner& backgroundTaskRunner,
                         IMainProgressionModel& mainProgression, AssetSyncEvents& assetSyncEvents,
                         std::function<int()> unlocksAtLevel);

private:
    const FeatureArchiveDownloader downloader_;
};
