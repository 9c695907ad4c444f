// An archive that a feature needs before it can be shown.
#pragma once
#include "cloud/prerequisites/IPrerequisites.h"

struct AssetIdentifier;
struct IAutomaticAssetBundlesAccessRepository;
struct IExistenceQuerier;

struct AutomaticAssetBundlePrerequisite final : Prerequisite {
    explicit AutomaticAssetBundlePrerequisite(const AssetIdentifier& assetIdentifier);
};

// Downloads such archives. Doesn't request any that aren't in the manifest.
class AutomaticAssetBundleResolver final : public IPrerequisiteResolver {
public:
    AutomaticAssetBundleResolver(IAutomaticAssetBundlesAccessRepository& archives,
                                 const IExistenceQuerier& existenceQuerier,
                                 IPrerequisites& prerequisites)
        : archives_(archives), existenceQuerier_(existenceQuerier) {
        prerequisites.RegisterResolver<AutomaticAssetBundlePrerequisite>(*this);
    }

    bool IsResolved(const Prerequisite& prerequisite) const override;
    Routine Resolve(std::shared_ptr<const Prerequisite> prerequisite,
                    std::function<void(float)> onProgress, EnumeratorResult<bool> result) override;

private:
    IAutomaticAssetBundlesAccessRepository& archives_;
    const IExistenceQuerier& existenceQuerier_;
};
