#include "FeatureAssets.h"

#include "cloud/content/AutomaticAssetBundles.h"

#include <stdexcept>

// Whoever has asked owns it: a newer manifest may bring another one under this id.
static std::shared_ptr<IAssetBundle> Open(IAssetBundleAccess& access) {
    if (access.IsAssetBundleDownloaded()) access.LoadFromCache();
    auto archive = access.Get();
    access.UnloadAssetBundle();
    return archive;
}

bool AutomaticAssetBundleProvider::CanGetBundle(const AssetIdentifier& assetIdentifier) const {
    IAssetBundleAccess& access = archives_.Get(assetIdentifier);
    if (!access.IsAssetBundleDownloaded()) return false;
    if (sound_.contains(assetIdentifier.Id)) return true;
    if (!Open(access)) return false;
    sound_.insert(assetIdentifier.Id);
    return true;
}

std::shared_ptr<IAssetBundle> AutomaticAssetBundleProvider::Get(
    const AssetIdentifier& assetIdentifier) {
    auto archive = Open(archives_.Get(assetIdentifier));
    if (!archive)
        throw std::runtime_error(
            "Tried to get an asset before the asset bundle was downloaded for '" +
            assetIdentifier.Id + "'.");
    return archive;
}
