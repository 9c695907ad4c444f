#include "MinigameAssets.h"

#include "cloud/content/IContentManifestTransition.h"
#include "cloud/content/IDownloadRequestFactory.h"
#include "engine/assets/asset_loader.h"
#include "engine/files/archive.h"
#include "engine/node/content_check.h"
#include "foundation/log/log.h"

static constexpr LogCategory minigamesLog{"Minigames"};

AssetBundleMinigameAssetsLoader::AssetBundleMinigameAssetsLoader(
    IDownloadRequestFactory& downloadRequestFactory, const IExistenceQuerier& existenceQuerier,
    IContentManifestTransition& contentManifestTransition)
    : downloadRequestFactory_(downloadRequestFactory),
      existenceQuerier_(existenceQuerier),
      newManifestLoaded_(
          contentManifestTransition.NewManifestLoaded.Register([this] { return UnloadAll(); })) {}

// Called while the screen is covered, so nobody is playing.
Routine AssetBundleMinigameAssetsLoader::UnloadAll() {
    Outdated.Raise();
    minigameBundles_.clear();
    co_return;
}

Routine AssetBundleMinigameAssetsLoader::PrepareAssets(std::string minigameId) {
    return LoadMinigameBundle(std::move(minigameId), {});
}

// Loads one archive at a time. Another caller may have opened this one in the meantime.
Routine AssetBundleMinigameAssetsLoader::LoadMinigameBundle(std::string minigameId,
                                                            EnumeratorResult<Bundle> bundle) {
    while (isBusy_ && !minigameBundles_.contains(minigameId)) co_yield NextStep;
    if (const auto found = minigameBundles_.find(minigameId); found != minigameBundles_.end()) {
        bundle.value = found->second;
        co_return;
    }
    isBusy_ = true;
    co_yield OnExit([this] { isBusy_ = false; });
    const AssetIdentifier identifier{minigameId};
    if (!existenceQuerier_.DoesAssetBundleExist(identifier)) {
        Log::Warning(minigamesLog, "There is no archive \"{0}\"", minigameId);
        co_return;
    }
    EnumeratorResult<DownloadResult> download;
    co_yield downloadRequestFactory_.CreateRequest(identifier)->Download(download, {});
    if (download.value.Success())
        bundle.value = minigameBundles_[minigameId] = download.value.assetBundle;
    else  // no warning, because without a network this happens each time the main screen opens
        Log::Info(minigamesLog, "\"{0}\" couldn't be downloaded: {1}", minigameId,
                  download.value.error);
}

Routine AssetBundleMinigameAssetsLoader::FindAsset(std::string minigameId, std::string assetName,
                                                   Found found) {
    EnumeratorResult<Bundle> bundle;
    co_yield LoadMinigameBundle(std::move(minigameId), bundle);
    if (!bundle.value) co_return;
    const std::string* const path = bundle.value->FindAsset(assetName);
    if (!path) {
        Log::Error(minigamesLog, "A minigame's archive has no \"{0}\"", assetName);
        co_return;
    }
    // A downloaded archive may be unreadable for this version. The asset then counts as missing, so
    // that the minigame isn't offered.
    if (!CanReadTemplates(*Archive::FromPath(*path))) co_return;
    try {
        found(*path);
    } catch (const TemplateError& error) {
        Log::Error(minigamesLog, "{0}", error.what());
    }
}

Routine MinigameAssets::RunExclusively(Routine load) {
    while (isBusy_) co_yield NextStep;
    isBusy_ = true;
    co_yield OnExit([this] { isBusy_ = false; });
    co_yield std::move(load);
}
