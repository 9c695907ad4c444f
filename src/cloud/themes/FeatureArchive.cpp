#include "FeatureArchive.h"

#include "AssetSyncEvents.h"
#include "cloud/content/AutomaticAssetBundles.h"
#include "cloud/content/ISystemContentLoader.h"
#include "level/next/IMainProgressionModel.h"

// The list of themes comes behind the loading screen: the first look is taken after that.
FeatureArchiveLoader::FeatureArchiveLoader(const FeatureArchive& archive,
                                           IAutomaticAssetBundlesAccessRepository& archives,
                                           IBackgroundTaskRunner& backgroundTaskRunner,
                                           IMainProgressionModel& mainProgression,
                                           AssetSyncEvents& assetSyncEvents,
                                           std::function<int()> unlocksAtLevel)
    : archive_(archive),
      archives_(archives),
      backgroundTaskRunner_(backgroundTaskRunner),
      mainProgression_(mainProgression),
      assetSyncEvents_(assetSyncEvents),
      unlocksAtLevel_(std::move(unlocksAtLevel)),
      progressChanged_(mainProgression.ProgressChanged.Connect([this] { TryScheduleDownload(); })),
      assetsSynced_(assetSyncEvents.AssetsSynced.Connect([this] { TryScheduleDownload(); })) {}

void FeatureArchiveLoader::TryScheduleDownload() {
    constexpr int levelsAhead = 15;
    if (downloadInProgress_ || !archive_.identifier.CanProvide() || archive_.IsHere() ||
        mainProgression_.GetProgress() < unlocksAtLevel_() - levelsAhead)
        return;
    downloadInProgress_ = true;
    backgroundTaskRunner_.AddTask(archive_.identifier.Get().Id, Download());
}

// What fails is tried again with the next level.
Routine FeatureArchiveLoader::Download() {
    co_yield OnExit([this] { downloadInProgress_ = false; });
    if (!archive_.IsHere()) co_yield archives_.Get(archive_.identifier.Get()).Download();
    if (archive_.IsHere()) assetSyncEvents_.AssetsSynced.Raise();
}
