// Loads templates out of their archives: the one for the machine's quality where there is one.
#pragma once
#include "IPrefabLoader.h"

#include <map>
#include <set>
#include <vector>

struct DownloadResult;
struct IAssetBundle;
struct IBundledShaderMaterialPatcher;
struct IDownloadRequestFactory;
struct IExistenceQuerier;
struct IMeshRendererQualityIdGetter;

struct PrefabLoaderServices {
    IDownloadRequestFactory& downloadRequestFactory;
    IMeshRendererQualityIdGetter& meshRendererQualityIdGetter;
    IExistenceQuerier& existenceQuerier;
    IBundledShaderMaterialPatcher& shaderMaterialPatcher;
};

// Who asks for a template that is being fetched waits for it.
class AssetBundlePrefabLoader final : public INodeLoader {
public:
    explicit AssetBundlePrefabLoader(const PrefabLoaderServices& services) : services_(services) {}
    Routine LoadNode(std::string prefabId, EnumeratorResult<Node*> result) override;

private:
    struct Loaded {
        std::shared_ptr<IAssetBundle> archive;
        std::vector<std::string> names;  // under which the template may stand in it
    };
    Routine LoadBundle(std::string prefabId);

    const PrefabLoaderServices services_;
    std::map<std::string, Loaded> assetBundleCache_;
    std::set<std::string> loadingAssetBundles_;
};

class PrefabLoaderFactory final : public IPrefabLoaderFactory {
public:
    PrefabLoaderFactory(IDownloadRequestFactory& downloadRequestFactory,
                        IMeshRendererQualityIdGetter& meshRendererQualityIdGetter,
                        IExistenceQuerier& existenceQuerier,
                        IBundledShaderMaterialPatcher& shaderMaterialPatcher)
        : services_{downloadRequestFactory, meshRendererQualityIdGetter, existenceQuerier,
                    shaderMaterialPatcher} {}
    std::unique_ptr<INodeLoader> CreateNodeLoader() override {
        return std::make_unique<AssetBundlePrefabLoader>(services_);
    }

private:
    const PrefabLoaderServices services_;
};
