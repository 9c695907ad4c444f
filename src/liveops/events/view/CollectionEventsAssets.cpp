#include "CollectionEventsAssets.h"

#include "CollectionEventFailConsequence.h"
#include "CollectionEventsProgress.h"
#include "CollectionEventsView.h"
#include "CollectionsEventsRewardItem.h"
#include "cloud/content/AutomaticAssetBundles.h"
#include "cloud/content/ISystemContentLoader.h"
#include "cloud/themes/AssetSyncEvents.h"
#include "level/next/IMainProgressionModel.h"

std::unique_ptr<Node> CollectionEventsAssetModel::CreateCollectionEventConsequence() const {
    return Copy("CollectionEventConsequence");
}
CollectionEventsProgress& CollectionEventsAssetModel::CreateCollectionEventsProgress() const {
    return Create<CollectionEventsProgress>("CollectionEventsProgress");
}
CollectionEventsProgress& CollectionEventsAssetModel::CreateCollectionEventsProgressButton(
    Node& parent) const {
    return Create<CollectionEventsProgress>("CollectionEventsProgressButton", parent);
}
CollectionEventsView& CollectionEventsAssetModel::CreateCollectionEventsView() const {
    return Create<CollectionEventsView>("CollectionEventsView");
}
CollectionsEventsRewardItem& CollectionEventsAssetModel::CreateCollectionsEventRewardItem(
    Node& parent) const {
    return Create<CollectionsEventsRewardItem>("CollectionsEventRewardItem", parent);
}

// ---------------------------------------------------------------- downloading the templates
CollectionEventsAssetLoader::CollectionEventsAssetLoader(
    const FeatureAssetsServices& services, IAutomaticAssetBundlesAccessRepository& archives,
    IBackgroundTaskRunner& backgroundTaskRunner, IMainProgressionModel& mainProgression,
    const IConfigGetter<CollectionEventsConfig>& config, AssetSyncEvents& assetSyncEvents)
    : identifier_(services.identifiers, FEATURE_NAME),
      assets_(services, identifier_),
      archives_(archives),
      backgroundTaskRunner_(backgroundTaskRunner),
      mainProgression_(mainProgression),
      config_(config),
      assetSyncEvents_(assetSyncEvents),
      progressChanged_(mainProgression.ProgressChanged.Connect([this] { InitiateDownload(); })),
      assetsSynced_(assetSyncEvents.AssetsSynced.Connect([this] { InitiateDownload(); })) {}

bool CollectionEventsAssetLoader::ShouldDownloadAssets() const {
    return mainProgression_.GetProgress() >=
           config_.Get()->LevelRequirement - DOWNLOAD_START_LEVEL_OFFSET;
}

// A failed download is tried again when the player has won the next level, or earlier if other
// assets arrive.
void CollectionEventsAssetLoader::InitiateDownload() {
    if (isDownloading_ || !identifier_.CanProvide() || AreAssetsAvailable() ||
        !ShouldDownloadAssets())
        return;
    isDownloading_ = true;
    backgroundTaskRunner_.AddTask(identifier_.Get().Id, Download());
}

Routine CollectionEventsAssetLoader::Download() {
    co_yield OnExit([this] { isDownloading_ = false; });
    if (!AreAssetsAvailable()) co_yield archives_.Get(identifier_.Get()).Download();
    if (AreAssetsAvailable()) assetSyncEvents_.AssetsSynced.Raise();
}
