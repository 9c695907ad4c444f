#include "FeatureAssets.h"

#include "cloud/content/AutomaticAssetBundles.h"
#include "engine/files/archive.h"
#include "engine/node/content_check.h"
#include "foundation/log/log.h"

#include <stdexcept>

// Only the caller keeps the archive open, because a newer manifest may have another one with this
// id.
static std::shared_ptr<IAssetBundle> Open(IAssetBundleAccess& access) {
    if (access.IsAssetBundleDownloaded()) access.LoadFromCache();
    auto archive = access.Get();
    access.UnloadAssetBundle();
    return archive;
}

static bool IsArchiveIntact(const IAssetBundle& archive) {
    const auto paths = archive.FindAssets("");
    const Archive* const opened = paths.empty() ? nullptr : Archive::FromPath(paths.front());
    return !opened || (!opened->IsDamaged() && CanReadTemplates(*opened));
}

bool AutomaticAssetBundleProvider::CanGetBundle(const AssetIdentifier& assetIdentifier) const {
    IAssetBundleAccess& access = archives_.Get(assetIdentifier);
    if (!access.IsAssetBundleDownloaded()) return false;
    const std::string& id = assetIdentifier.Id;
    if (const auto known = isIntact_.find(id); known != isIntact_.end()) return known->second;
    const auto archive = Open(access);
    if (!archive) return false;
    const bool isSound = IsArchiveIntact(*archive);
    if (!isSound)
        Log::Error(LogCategory{"AssetBundles"},
                   "The archive \"{0}\" is damaged, or newer than this program", id);
    return isIntact_[id] = isSound;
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
