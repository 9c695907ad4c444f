// Loads the files of minigames.
#pragma once
#include "IMinigameAssetsLoader.h"
#include "foundation/flows/full_screen.h"

#include <map>

struct IAssetBundle;
struct IContentManifestTransition;
struct IDownloadRequestFactory;
struct IExistenceQuerier;

// Each minigame has an archive of its own. Only one is downloaded at a time. Archives stay open
// until there is newer content.
class AssetBundleMinigameAssetsLoader final : public IMinigameAssetsLoader {
public:
    AssetBundleMinigameAssetsLoader(IDownloadRequestFactory& downloadRequestFactory,
                                    const IExistenceQuerier& existenceQuerier,
                                    IContentManifestTransition& contentManifestTransition);

    Routine PrepareAssets(std::string minigameId) override;
    bool AssetsReady(const std::string& minigameId) const override {
        return minigameBundles_.contains(minigameId);
    }

private:
    using Bundle = std::shared_ptr<IAssetBundle>;
    Routine LoadMinigameBundle(std::string minigameId, EnumeratorResult<Bundle> bundle);
    Routine FindAsset(std::string minigameId, std::string assetName, Found found) override;
    Routine UnloadAll();

    IDownloadRequestFactory& downloadRequestFactory_;
    const IExistenceQuerier& existenceQuerier_;
    std::map<std::string, Bundle> minigameBundles_;
    bool isBusy_ = false;
    const Connection newManifestLoaded_;
};

// Loads plain files that are installed with the game. Their paths are "minigame id/asset name".
class ResourcesMinigameAssetLoader final : public IMinigameAssetsLoader {
public:
    Routine PrepareAssets(std::string) override { co_return; }
    bool AssetsReady(const std::string&) const override { return true; }

private:
    Routine FindAsset(std::string minigameId, std::string assetName, Found found) override {
        found(minigameId + "/" + assetName);
        co_return;
    }
};

// Loads the files of one minigame, one after another.
class MinigameAssets {
public:
    MinigameAssets(std::string minigameId, IMinigameAssetsLoader& assetsLoader)
        : minigameId_(std::move(minigameId)), assetsLoader_(assetsLoader) {}

    Routine Prepare() { return RunExclusively(assetsLoader_.PrepareAssets(minigameId_)); }
    bool IsReady() const { return assetsLoader_.AssetsReady(minigameId_); }
    template <class T>
    Routine LoadMinigameAsset(std::string assetName, EnumeratorResult<const T*> asset) {
        return RunExclusively(
            assetsLoader_.LoadMinigameAsset<T>(minigameId_, std::move(assetName), asset));
    }
    Event<>& Outdated() { return assetsLoader_.Outdated; }

private:
    Routine RunExclusively(Routine load);

    const std::string minigameId_;
    IMinigameAssetsLoader& assetsLoader_;
    bool isBusy_ = false;
};
