#include "FeatureArchiveDownloader.h"

#include "AssetSyncEvents.h"
#include "cloud/content/AutomaticAssetBundles.h"
#include "cloud/content/ISystemContentLoader.h"
#include "level/next/IMainProgressionModel.h"

// Checks nothing yet, because the list of themes is only loaded behind the loading screen. The
// first check is when AssetsSynced is raised or the player's progress changes.
FeatureArchiveDownloader::FeatureArchiveDownloader(const IAssetIdentifierProvider& identifier,
                                                   IsNeeded isWanted,
                                                   IAutomaticAssetBundlesAccessRepository& archives,
                                                   IBackgroundTaskRunner& backgroundTaskRunner,
                                                   IMainProgressionModel& mainProgression,
                                                   AssetSyncEvents& assetSyncEvents)
    : identifier_(identifier),
      isNeeded_(std::move(isWanted)),
      archives_(archives),
      backgroundTaskRunner_(backgroundTaskRunner),
      assetSyncEvents_(assetSyncEvents),
      progressChanged_(mainProgression.ProgressChanged.Connect([this] { TryScheduleDownload(); })),
      assetsSynced_(assetSyncEvents.AssetsSynced.Connect([this] { TryScheduleDownload(); })) {}

void FeatureArchiveDownloader::TryScheduleDownload() {
    if (downloadInProgress_ || !identifier_.CanProvide() || !isNeeded_()) return;
    downloadInProgress_ = true;
    backgroundTaskRunner_.AddTask(identifier_.Get().Id, Download());
}

// If this fails, it's tried again later, such as after the next level.
Routine FeatureArchiveDownloader::Download() {
    co_yield OnExit([this] { downloadInProgress_ = false; });
    if (isNeeded_()) co_yield archives_.Get(identifier_.Get()).Download();
    if (!isNeeded_()) assetSyncEvents_.AssetsSynced.Raise();
}
