#include "AutomaticAssetBundlePrerequisite.h"

#include "cloud/content/AutomaticAssetBundles.h"

#include <stdexcept>

AutomaticAssetBundlePrerequisite::AutomaticAssetBundlePrerequisite(
    const AssetIdentifier& assetIdentifier)
    : Prerequisite(assetIdentifier.Id) {
    if (assetIdentifier.Id.empty())
        throw std::invalid_argument(
            "AutomaticAssetBundlePrerequisite: assetIdentifier has a null or empty Id field.");
}

bool AutomaticAssetBundleResolver::IsResolved(const Prerequisite& prerequisite) const {
    return archives_.Get({prerequisite.GetIdentifier()}).IsAssetBundleDownloaded();
}

Routine AutomaticAssetBundleResolver::Resolve(std::shared_ptr<const Prerequisite> prerequisite,
                                              std::function<void(float)>,
                                              EnumeratorResult<bool> result) {
    if (!existenceQuerier_.DoesAssetBundleExist({prerequisite->GetIdentifier()})) co_return;
    IAssetBundleAccess& archive = archives_.Get({prerequisite->GetIdentifier()});
    if (!archive.IsAssetBundleDownloaded()) co_yield archive.Download();
    result.value = archive.IsAssetBundleDownloaded();
}
