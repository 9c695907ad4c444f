// The templates of collection events. They ship with the game, and a newer version is downloaded
// some levels ahead. Without templates, there are no events.
#pragma once
#include "cloud/themes/FeatureAssets.h"
#include "liveops/events/CollectionEventsFeatureInfo.h"

class CollectionEventFailConsequence;
class CollectionEventsProgress;
class CollectionEventsView;
class CollectionsEventsRewardItem;
struct AssetSyncEvents;
struct IBackgroundTaskRunner;

class CollectionEventsAssetModel : public FeatureAssetModel {
public:
    using FeatureAssetModel::FeatureAssetModel;
    std::unique_ptr<Node> CreateCollectionEventConsequence() const;
    CollectionEventsProgress& CreateCollectionEventsProgress() const;
    CollectionEventsProgress& CreateCollectionEventsProgressButton(Node& parent) const;
    CollectionEventsView& CreateCollectionEventsView() const;
    CollectionsEventsRewardItem& CreateCollectionsEventRewardItem(Node& parent) const;
};

using CollectionEventsFeatureAssets = IFeatureAssets<CollectionEventsAssetModel>;

class CollectionEventsAssetLoader : public ICollectionEventsAssetAvailability,
                                    public CollectionEventsFeatureAssets {
public:
    static constexpr auto FEATURE_NAME = "CollectionEvents";
    static constexpr int DOWNLOAD_START_LEVEL_OFFSET = 10;

    CollectionEventsAssetLoader(const FeatureAssetsServices& services,
                                IAutomaticAssetBundlesAccessRepository& archives,
                                IBackgroundTaskRunner& backgroundTaskRunner,
                                IMainProgressionModel& mainProgression,
                                const IConfigGetter<CollectionEventsConfig>& config,
                                AssetSyncEvents& assetSyncEvents);

    bool AreAssetsAvailable() const override { return assets_.AreAssetsAvailable(); }
    CollectionEventsAssetModel& GetAssetModel() override { return assets_.GetAssetModel(); }

private:
    bool ShouldDownloadAssets() const;
    void InitiateDownload();
    Routine Download();

    const SingleAssetIdentifierProvider identifier_;
    FeatureAssets<CollectionEventsAssetModel> assets_;
    IAutomaticAssetBundlesAccessRepository& archives_;
    IBackgroundTaskRunner& backgroundTaskRunner_;
    const IMainProgressionModel& mainProgression_;
    const IConfigGetter<CollectionEventsConfig>& config_;
    AssetSyncEvents& assetSyncEvents_;
    bool isDownloading_ = false;
    const Connection progressChanged_, assetsSynced_;
};
