// The assets of special episodes, from content/Themes/SpecialEpisodes.
#pragma once
#include "cloud/themes/FeatureAssets.h"
#include "foundation/records/members.h"
#include "liveops/specialepisodes/ISpecialEpisodes.h"

struct SpecialEpisodesFeatureSideButtonInstance;
class SpecialEpisodesDownloadingView;
class SpecialEpisodesIntroView;
struct IBackgroundTaskRunner;

// Parts that other screens also show. Their files have these names.
NAMED_ENUM(SpecialEpisodesAssetId, Background, Timer, Currency, CurrencyPile)

struct SpecialEpisodesAssetModel : FeatureAssetModel {
    using FeatureAssetModel::FeatureAssetModel;
    SpecialEpisodesIntroView& CreateIntroView() const;
    SpecialEpisodesDownloadingView& CreateDownloadingView() const;
    SpecialEpisodesFeatureSideButtonInstance& CreateFeatureButton(Node& parent) const;
    std::unique_ptr<Node> CopyOf(SpecialEpisodesAssetId asset) const;
};

class SpecialEpisodesClientAssets : public ISpecialEpisodesClientAssets {
public:
    SpecialEpisodesClientAssets(const FeatureAssetsServices& services,
                                IAutomaticAssetBundlesAccessRepository& archives,
                                IBackgroundTaskRunner& backgroundTaskRunner);

    void StartDownloading() override;
    bool AreAssetsAvailable() const override { return assets_.AreAssetsAvailable(); }
    // Only call this if the assets are available.
    SpecialEpisodesAssetModel& AssetModel() { return assets_.GetAssetModel(); }

private:
    Routine Download();

    const SingleAssetIdentifierProvider identifier_;
    FeatureAssets<SpecialEpisodesAssetModel> assets_;
    IAutomaticAssetBundlesAccessRepository& archives_;
    IBackgroundTaskRunner& backgroundTaskRunner_;
    bool downloadInProgress_ = false;
};
