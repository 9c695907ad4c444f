// An archive that a feature needs before it can show itself.
#pragma once
#include "cloud/prerequisites/IPrerequisites.h"

struct AssetIdentifier;
struct IAutomaticAssetBundlesAccessRepository;
struct IExistenceQuerier;

struct AutomaticAssetBundlePrerequisite final : Prerequisite {
    explicit AutomaticAssetBundlePrerequisite(const AssetIdentifier& assetIdentifier);
};

// What the manifest doesn't know can't be fetched, and isn't asked for.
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
