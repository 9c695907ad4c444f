// Fetches the art of a feature some levels before it's needed. Only fills the cache: the archive
// doesn't stay in memory.
#pragma once
#include "IAssetIdentifierProvider.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

struct AssetSyncEvents;
struct IAutomaticAssetBundlesAccessRepository;
struct IBackgroundTaskRunner;
struct IMainProgressionModel;

class FeatureArchiveDownloader {
public:
    // True if the player needs the feature soon, and its archive isn't here.
    using IsNeeded = std::function<bool()>;

    FeatureArchiveDownloader(const IAssetIdentifierProvider& identifier, IsNeeded isWanted,
                             IAutomaticAssetBundlesAccessRepository& archives,
                             IBackgroundTaskRunner& backgroundTaskRunner,
                             IMainProgressionModel& mainProgression,
                             AssetSyncEvents& assetSyncEvents);

private:
    void TryScheduleDownload();
    Routine Download();

    const IAssetIdentifierProvider& identifier_;
    const IsNeeded isNeeded_;
    IAutomaticAssetBundlesAccessRepository& archives_;
    IBackgroundTaskRunner& backgroundTaskRunner_;
    AssetSyncEvents& assetSyncEvents_;
    bool downloadInProgress_ = false;
    const Connection progressChanged_, assetsSynced_;
};
