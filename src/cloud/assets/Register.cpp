#include "AssetBundleGroups.h"
#include "AssetBundlePrefabLoader.h"
#include "boot/di/Container.h"
#include "cloud/content/ArchiveRow.h"
#include "cloud/content/IDownloadRequestFactory.h"
#include "engine/node/content_check.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"
#include "story/rendering/IMeshRendererQualityIdGetter.h"

void RegisterAssets(Container& c) {
    constexpr auto groups = "AssetBundleGroupSystem";
    c.Add<AssetBundleGroupSystem, IExistenceQuerier, IDownloadRequestFactory>(groups);
    c.Provides(groups, &AssetBundleGroupSystem::repository).As<IAssetBundleGroupRepository>();
    c.Provides(groups, &AssetBundleGroupSystem::factory).As<IAssetBundleGroupFactory>();
    c.AddClass<PrefabLoaderFactory, IDownloadRequestFactory, IMeshRendererQualityIdGetter,
               IExistenceQuerier, IBundledShaderMaterialPatcher>("PrefabAssetBundlesSystemBuilder")
        .As<IPrefabLoaderFactory>();
}

void RegisterArchives() {
    RegisterData<std::vector<ArchiveRow>>(ArchiveRow::path);
    AddPackedFiles("Prefabs/");
}
