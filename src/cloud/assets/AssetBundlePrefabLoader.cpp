/*
 * Fetches the archive of a template, keeps it, and finds the template's original node in it.
 * LoadNode waits for LoadBundle and then takes the outcome from assetBundleCache_: an entry means
 * success, none means a failure that LoadBundle has already logged.
 */
#include "AssetBundlePrefabLoader.h"

#include "cloud/content/IDownloadRequestFactory.h"
#include "engine/assets/asset_loader.h"
#include "engine/node/find_original.h"
#include "foundation/log/log.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"
#include "story/rendering/IMeshRendererQualityIdGetter.h"

static constexpr LogCategory prefabLog{"Templates"};

Routine AssetBundlePrefabLoader::LoadNode(std::string prefabId, EnumeratorResult<Node*> result) {
    result.value = nullptr;
    if (prefabId.empty()) co_return;
    co_yield LoadBundle(prefabId);
    const auto loaded = assetBundleCache_.find(prefabId);
    if (loaded == assetBundleCache_.end()) co_return;
    // The first name that the archive knows decides, even if FindOriginal returns null for its
    // path.
    for (const std::string& name : loaded->second.names)
        if (const std::string* const path = loaded->second.archive->FindAsset(name)) {
            result.value = FindOriginal(*path);
            if (result.value) services_.shaderMaterialPatcher.PatchMaterials(result.value);
            co_return;
        }
    Log::Error(prefabLog, "The archive of \"{0}\" has no template of this name", prefabId);
}

Routine AssetBundlePrefabLoader::LoadBundle(std::string prefabId) {
    while (loadingAssetBundles_.contains(prefabId)) co_yield NextStep;
    // Checked after the wait, since another call may just have loaded it. A failure leaves no
    // entry, so the next call tries again.
    if (assetBundleCache_.contains(prefabId)) co_return;
    loadingAssetBundles_.insert(prefabId);
    // Clears the mark on failure, too, or waiting calls would never go on.
    co_yield OnExit([this, prefabId] { loadingAssetBundles_.erase(prefabId); });

    const AssetIdentifier plain{prefabId};
    const AssetIdentifier variant{prefabId, {services_.meshRendererQualityIdGetter.GetId()}};
    // The variant for the current mesh quality is preferred; the plain archive is used only
    // without it.
    const bool hasVariant = services_.existenceQuerier.DoesAssetBundleExist(variant);
    if (!hasVariant && !services_.existenceQuerier.DoesAssetBundleExist(plain)) {
        Log::Error(prefabLog, "There is no archive \"{0}\"", prefabId);
        co_return;
    }
    EnumeratorResult<DownloadResult> result;
    co_yield services_.downloadRequestFactory.CreateRequest(hasVariant ? variant : plain)
        ->Download(result, {});
    if (!result.value.Success()) {
        Log::Error(prefabLog, "\"{0}\" couldn't be fetched: {1}", prefabId, result.value.error);
        co_return;
    }
    // The file name that matches the fetched archive is tried first: with a variant, the swap
    // makes the order variant, plain, prefabId.
    std::vector<std::string> names{plain.GetFilenameId(), variant.GetFilenameId(), prefabId};
    if (hasVariant) std::swap(names[0], names[1]);
    assetBundleCache_[prefabId] = {result.value.assetBundle, std::move(names)};
}
