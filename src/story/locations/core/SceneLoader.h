/*
 * Loads places by name and remembers who loads which. SceneLoaderCache asks its factory for a
 * loader the first time a name is wanted, and hands out the same one afterwards.
 * SceneLoaderFactory gives its loaders the same set of services. A SceneLoader then goes through
 * download, building and unloading, and holds both the scene and the bundle that it came from.
 */
#pragma once
#include "cloud/content/AssetIdentifier.h"
#include "engine/node/node.h"
#include "story/locations/ISceneLoader.h"

#include <map>

struct IAssetBundle;
struct IBundledShaderMaterialPatcher;
struct IDownloadRequestFactory;
struct IExistenceQuerier;
struct IMeshRendererQualityIdGetter;

// Copying this copies references, so the services must outlive the loaders that hold a copy.
struct SceneLoaderServices {
    IDownloadRequestFactory& downloadRequestFactory;
    IMeshRendererQualityIdGetter& meshRendererQualityIdGetter;
    IExistenceQuerier& existenceQuerier;
    IBundledShaderMaterialPatcher& shaderMaterialPatcher;
};

// The archive has the name of the scene, and so has the template in it. A template called
// "Workroom_High" is for machines with that quality. Anything else in the archive is in folders, or
// has other names.
class SceneLoader final : public ISceneLoader {
public:
    SceneLoader(std::string sceneGuid, const SceneLoaderServices& services)
        : sceneGuid_(std::move(sceneGuid)), services_(services) {}

    Node* VellumScene() const override { return vellumScene_.Get(); }
    // The routine keeps only the address of the events object, which therefore must live until the
    // routine has ended.
    Routine Load(ISceneLoaderEvents& loaderEvents) override { return LoadFor(&loaderEvents); }
    Routine Unload() override;
    float Progress() const override { return progress_; }

private:
    Routine LoadFor(ISceneLoaderEvents* loaderEvents);
    AssetIdentifier FindArchive() const;
    std::string FindScene(const IAssetBundle& bundle) const;
    [[noreturn]] static void Fail(std::string_view error);

    const std::string sceneGuid_;
    const SceneLoaderServices services_;
    // Held after loading for as long as the scene is there. Unload releases it one step after
    // destroying the scene.
    std::shared_ptr<IAssetBundle> loadedAssetBundle_;
    Ref<Node> vellumScene_;
    // From the latest loading step that wasn't the last one. Unload doesn't reset it.
    float progress_ = 0;
    bool isLoading_ = false;
};

class SceneLoaderFactory final : public ISceneLoaderFactory {
public:
    SceneLoaderFactory(IDownloadRequestFactory& downloadRequestFactory,
                       IMeshRendererQualityIdGetter& meshRendererQualityIdGetter,
                       IExistenceQuerier& existenceQuerier,
                       IBundledShaderMaterialPatcher& shaderMaterialPatcher)
        : services_{downloadRequestFactory, meshRendererQualityIdGetter, existenceQuerier,
                    shaderMaterialPatcher} {}

    std::unique_ptr<ISceneLoader> CreateLoader(const std::string& sceneGuid) override {
        return std::make_unique<SceneLoader>(sceneGuid, services_);
    }

private:
    const SceneLoaderServices services_;
};

class SceneLoaderCache final : public ISceneLoaderCache {
public:
    explicit SceneLoaderCache(ISceneLoaderFactory& loaderFactory) : loaderFactory_(loaderFactory) {}

    ISceneLoader& CreateOrGetLoader(const std::string& sceneGuid) override;
    ISceneLoader* TryGetLoader(const std::string& sceneGuid) const override;
    const std::string* TryGetSceneGuidFromVellumScene(const Node& scene) const override;
    std::vector<ISceneLoader*> SceneLoaders() const override;

private:
    // The cache doesn't own the factory, which must outlive it.
    ISceneLoaderFactory& loaderFactory_;
    // Owns the loaders. As they are separate objects, the pointers that the cache hands out stay
    // valid when names are added.
    std::map<std::string, std::unique_ptr<ISceneLoader>> loaders_;
};
