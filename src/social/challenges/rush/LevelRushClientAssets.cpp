#include "LevelRushClientAssets.h"

#include "LevelRushData.h"
#include "boot/configuration/IConfigGetter.h"
#include "cloud/content/AutomaticAssetBundles.h"
#include "cloud/content/ISystemContentLoader.h"
#include "cloud/themes/AssetSyncEvents.h"
#include "level/next/IMainProgressionModel.h"

// The list of themes comes behind the loading screen: the first look is taken after that.
LevelRushClientAssetsLoader::LevelRushClientAssetsLoader(
    const LevelRushClientAssets& assets, IAutomaticAssetBundlesAccessRepository& archives,
    IBackgroundTaskRunner& backgroundTaskRunner, IMainProgressionModel& mainProgression,
    const IConfigGetter<LevelRushConfig>& config, AssetSyncEvents& assetSyncEvents)
    : assets_(assets),
      archives_(archives),
      backgroundTaskRunner_(backgroundTaskRunner),
      mainProgression_(mainProgression),
      config_(config),
      assetSyncEvents_(assetSyncEvents),
      progressChanged_(mainProgression.ProgressChanged.Connect([this] { TryScheduleDownload(); })),
      assetsSynced_(assetSyncEvents.AssetsSynced.Connect([this] { TryScheduleDownload(); })) {}

void LevelRushClientAssetsLoader::TryScheduleDownload() {
    constexpr int levelsAhead = 15;
    if (downloadInProgress_ || !assets_.identifier.CanProvide() || assets_.AreAssetsAvailable() ||
        mainProgression_.GetProgress() < config_.Get()->UnlocksAtLevel - levelsAhead)
        return;
    downloadInProgress_ = true;
    backgroundTaskRunner_.AddTask(assets_.identifier.Get().Id, Download());
}

// What fails is tried again with the next level.
Routine LevelRushClientAssetsLoader::Download() {
    co_yield OnExit([this] { downloadInProgress_ = false; });
    if (!assets_.AreAssetsAvailable()) co_yield archives_.Get(assets_.identifier.Get()).Download();
    if (assets_.AreAssetsAvailable()) assetSyncEvents_.AssetsSynced.Raise();
}
