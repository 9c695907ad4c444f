#include "FeatureAssets.h"

#include "cloud/content/AutomaticAssetBundles.h"

#include <stdexcept>

bool AutomaticAssetBundleProvider::CanGetBundle(const AssetIdentifier& assetIdentifier) const {
    return archives_.Get(assetIdentifier).IsAssetBundleDownloaded();
}

// Whoever has asked owns it: a newer manifest may bring another one under this id.
std::shared_ptr<IAssetBundle> AutomaticAssetBundleProvider::Get(
    const AssetIdentifier& assetIdentifier) {
    IAssetBundleAccess& access = archives_.Get(assetIdentifier);
    if (access.IsAssetBundleDownloaded()) access.LoadFromCache();
    auto archive = access.Get();
    access.UnloadAssetBundle();
    if (!archive)
        throw std::runtime_error(
            "Tried to get an asset before the asset bundle was downloaded for '" +
            assetIdentifier.Id + "'.");
    return archive;
}
