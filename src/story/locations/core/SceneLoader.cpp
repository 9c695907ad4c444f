/*
 * Finds, downloads and builds one named scene, and keeps the loaders by name so that callers
 * asking for the same scene share one loader. LoadFor leads the work: FindArchive picks the
 * archive, the download gives a bundle, FindScene picks a template in it, and SceneLoading builds
 * the nodes step by step. Errors on this path leave the routine as exceptions from Fail. LoadFor
 * and Unload share isLoading_ and vellumScene_, which decide whether a load waits, reuses the
 * scene or starts.
 */
#include "SceneLoader.h"

#include "cloud/content/IDownloadRequestFactory.h"
#include "engine/assets/asset_loader.h"
#include "engine/node/scene_loading.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"
#include "story/rendering/IMeshRendererQualityIdGetter.h"

#include <stdexcept>

void SceneLoader::Fail(std::string_view error) {
    throw std::runtime_error("Unable to load location, error: " + std::string(error));
}

// Prefers the archive for this machine's quality, then the one for machines whose quality has none,
// then the one without a tag.
AssetIdentifier SceneLoader::FindArchive() const {
    const IMeshRendererQualityIdGetter& quality = services_.meshRendererQualityIdGetter;
    for (const std::string& tag : {quality.GetId(), quality.GetId(TierType::None)}) {
        AssetIdentifier archive{sceneGuid_, {tag}};
        if (archive.IsValid() && services_.existenceQuerier.DoesAssetBundleExist(archive))
            return archive;
    }
    // Returned without asking whether it exists. LoadFor checks the result, so a missing archive
    // fails there.
    return {sceneGuid_};
}

// The last scene for this machine's quality. If there is none, the first scene.
std::string SceneLoader::FindScene(const IAssetBundle& bundle) const {
    const std::string quality = services_.meshRendererQualityIdGetter.GetId();
    std::string scene;
    for (const std::string& path : bundle.FindAssets(sceneGuid_)) {
        // Without a slash, find gives npos, and npos + 1 wraps to 0, so the whole path is the
        // name.
        const std::string_view name = std::string_view(path).substr(path.find('/') + 1);
        const bool isScene = name == sceneGuid_ || name.starts_with(sceneGuid_ + "_");
        // The test for a slash drops things in folders whose folder name fits:
        // "Workroom_Old/Chair" starts with "Workroom_" but isn't a scene.
        if (!isScene || name.find('/') != name.npos || !AssetLoader::FindText(path)) continue;
        // With the quality "High", "Workroom" is taken first and "Workroom_High" then replaces it.
        // In the opposite order "Workroom" doesn't replace "Workroom_High".
        if (scene.empty() || name.ends_with(quality)) scene = path;
    }
    if (scene.empty()) Fail("the archive \"" + sceneGuid_ + "\" contains no scene with its name");
    return scene;
}

// If the scene is already being loaded, waits for that instead of loading it twice.
Routine SceneLoader::LoadFor(ISceneLoaderEvents* loaderEvents) {
    while (isLoading_) co_yield NextStep;
    // A load that waited gets the finished scene here, without progress events. If the load it
    // waited for failed, there is no scene and it makes its own attempt.
    if (vellumScene_) {
        loaderEvents->LoadingFinished.Raise(sceneGuid_, *vellumScene_);
        co_return;
    }
    isLoading_ = true;
    // Nothing else clears the flag. If it stayed set after a failure, later loads would wait
    // forever in the loop above.
    co_yield OnExit([this] { isLoading_ = false; });

    const AssetIdentifier archive = FindArchive();
    if (!services_.existenceQuerier.DoesAssetBundleExist(archive))
        Fail("there is no archive \"" + sceneGuid_ + "\"");
    const EnumeratorResult<DownloadResult> result;
    co_yield services_.downloadRequestFactory.CreateRequest(archive)->Download(result, {});
    if (!result.value.Success()) Fail(result.value.error);
    loadedAssetBundle_ = result.value.assetBundle;

    SceneLoading loading(FindScene(*loadedAssetBundle_));
    const auto step = [&loading] {
        try {
            return loading.Step();
        } catch (const TemplateError& error) {
            Fail(error.what());
        }
    };
    while (step()) {
        progress_ = loading.Progress();
        loaderEvents->LoadingProgressChanged.Raise(sceneGuid_, progress_);
        co_yield NextStep;
    }
    vellumScene_ = loading.Scene();
    // Patched before the event, so listeners get the scene with its final materials.
    services_.shaderMaterialPatcher.PatchMaterials(vellumScene_.Get());
    loaderEvents->LoadingFinished.Raise(sceneGuid_, *vellumScene_);
}

Routine SceneLoader::Unload() {
    if (!vellumScene_) co_return;
    vellumScene_->Destroy();
    co_yield NextStep;  // nodes are freed at the end of the frame
    // Unload doesn't empty vellumScene_ itself but checks that the reference has become empty. A
    // load that started or finished during the yield keeps its bundle.
    if (!isLoading_ && !vellumScene_) loadedAssetBundle_.reset();
}

// The loader is made on the first request. Entries are not removed, so the reference stays valid
// as long as the cache.
ISceneLoader& SceneLoaderCache::CreateOrGetLoader(const std::string& sceneGuid) {
    auto& loader = loaders_[sceneGuid];
    if (!loader) loader = loaderFactory_.CreateLoader(sceneGuid);
    return *loader;
}

ISceneLoader* SceneLoaderCache::TryGetLoader(const std::string& sceneGuid) const {
    const auto found = loaders_.find(sceneGuid);
    return found == loaders_.end() ? nullptr : found->second.get();
}

// The result points to the key in the map, so it lives as long as the cache. A loader without a
// scene gives null, which never equals the address of a node.
const std::string* SceneLoaderCache::TryGetSceneGuidFromVellumScene(const Node& scene) const {
    for (const auto& [sceneGuid, loader] : loaders_)
        if (loader->VellumScene() == &scene) return &sceneGuid;
    return nullptr;
}

std::vector<ISceneLoader*> SceneLoaderCache::SceneLoaders() const {
    std::vector<ISceneLoader*> all;
    for (const auto& [sceneGuid, loader] : loaders_) all.push_back(loader.get());
    return all;
}
