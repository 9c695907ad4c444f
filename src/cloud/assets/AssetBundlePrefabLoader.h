// Loads templates from their archives. Prefers the variant for this machine's quality tier, if
// there is one.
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

// Requests for a template that is already being fetched wait for it.
class AssetBundlePrefabLoader final : public INodeLoader {
public:
    explicit AssetBundlePrefabLoader(const PrefabLoaderServices& services) : services_(services) {}
    Routine LoadNode(std::string prefabId, EnumeratorResult<Node*> result) override;

private:
    struct Loaded {
        std::shared_ptr<IAssetBundle> archive;
        std::vector<std::string> names;  // the template may have any of these in the archive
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
