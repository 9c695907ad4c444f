// The art of the mail run (LevelRush), which is in one archive.
#pragma once
#include "ILevelRush.h"
#include "LevelRushData.h"
#include "boot/configuration/IConfigGetter.h"
#include "cloud/themes/FeatureArchive.h"

// Answers whether the art is there by asking its archive, so the activator needs to know only the
// interface.
struct LevelRushClientAssets : ILevelRushClientAssets {
    explicit LevelRushClientAssets(const FeatureAssetsServices& services)
        : archive(services, "LevelRush") {}
    bool AreAssetsAvailable() const override { return archive.IsAvailable(); }

    // Public because the loader below takes the archive from here, so that the check and the
    // download concern the same one.
    const FeatureArchive archive;
};

// Supplies the unlock level as a function and not as a number, so the configuration is read when
// it is asked for. The configuration must outlive the loader.
class LevelRushClientAssetsLoader : public FeatureArchiveLoader {
public:
    LevelRushClientAssetsLoader(const LevelRushClientAssets& assets,
                                IAutomaticAssetBundlesAccessRepository& archives,
                                IBackgroundTaskRunner& backgroundTaskRunner,
                                IMainProgressionModel& mainProgression,
                                const IConfigGetter<LevelRushConfig>& config,
                                AssetSyncEvents& assetSyncEvents)
        : FeatureArchiveLoader(assets.archive, archives, backgroundTaskRunner, mainProgression,
                               assetSyncEvents,
                               [&config] { return config.Get()->UnlocksAtLevel; }) {}
};
