// The art of the mail run: one archive. It is fetched some levels before the player needs it, so
// that the first run can begin at once.
#pragma once
#include "ILevelRush.h"
#include "cloud/themes/FeatureAssets.h"
#include "liveops/themes/FeatureArchiveDownloader.h"

struct LevelRushConfig;
template <class T> struct IConfigGetter;

class LevelRushClientAssets : public ILevelRushClientAssets {
public:
    static constexpr auto featureName = "LevelRush";

    explicit LevelRushClientAssets(const FeatureAssetsServices& services)
        : archives_(services.archives), identifier(services.identifiers, featureName) {}
    bool AreAssetsAvailable() const override {
        return identifier.CanProvide() && archives_.CanGetBundle(identifier.Get());
    }

private:
    const IAssetBundleProvider& archives_;

public:
    const SingleAssetIdentifierProvider identifier;
};

class LevelRushClientAssetsLoader {
public:
    LevelRushClientAssetsLoader(const LevelRushClientAssets& assets,
                                IAutomaticAssetBundlesAccessRepository& archives,
                                IBackgroundTaskRunner& backgroundTaskRunner,
                                IMainProgressionModel& mainProgression,
                                const IConfigGetter<LevelRushConfig>& config,
                                AssetSyncEvents& assetSyncEvents);

private:
    const FeatureArchiveDownloader downloader_;
};
