#include "SpecialEpisodesAssets.h"

#include "SpecialEpisodesSideButton.h"
#include "SpecialEpisodesViews.h"
#include "cloud/content/AutomaticAssetBundles.h"
#include "cloud/content/ISystemContentLoader.h"
#include "foundation/records/type_name.h"

SpecialEpisodesIntroView& SpecialEpisodesAssetModel::CreateIntroView() const {
    return Create<SpecialEpisodesIntroView>("IntroView");
}

SpecialEpisodesDownloadingView& SpecialEpisodesAssetModel::CreateDownloadingView() const {
    return Create<SpecialEpisodesDownloadingView>("DownloadingView");
}

SpecialEpisodesFeatureSideButtonInstance& SpecialEpisodesAssetModel::CreateFeatureButton(
    Node& parent) const {
    return Create<SpecialEpisodesFeatureSideButtonInstance>("FeatureButton", parent);
}

std::unique_ptr<Node> SpecialEpisodesAssetModel::CopyOf(SpecialEpisodesAssetId asset) const {
    return AssetLoader::GetNode(Archive(), NameOfChoice(asset)).Copy();
}

SpecialEpisodesClientAssets::SpecialEpisodesClientAssets(
    const FeatureAssetsServices& services, IAutomaticAssetBundlesAccessRepository& archives,
    IBackgroundTaskRunner& backgroundTaskRunner)
    : identifier_(services.identifiers, "SpecialEpisodes"),
      assets_(services, identifier_),
      archives_(archives),
      backgroundTaskRunner_(backgroundTaskRunner) {}

void SpecialEpisodesClientAssets::StartDownloading() {
    if (downloadInProgress_ || AreAssetsAvailable() || !identifier_.CanProvide()) return;
    downloadInProgress_ = true;
    backgroundTaskRunner_.AddTask(identifier_.Get().Id, Download());
}

Routine SpecialEpisodesClientAssets::Download() {
    co_yield OnExit([this] { downloadInProgress_ = false; });
    if (!AreAssetsAvailable()) co_yield archives_.Get(identifier_.Get()).Download();
}
