// Opens the archive of the current theme when its first view is needed, and keeps its model until
// there is a newer manifest.
#pragma once
#include "FeatureAssetIdentifiers.h"
#include "FeatureAssetModel.h"
#include "IFeatureAssets.h"
#include "ViewAssetLinker.h"
#include "foundation/events/event.h"

#include <map>

struct IAutomaticAssetBundlesAccessRepository;

struct IAssetBundleProvider {
    virtual ~IAssetBundleProvider() = default;
    virtual bool CanGetBundle(const AssetIdentifier& assetIdentifier) const = 0;  // already fetched
    // Throws if it isn't here. The archive stays open as long as the result is kept.
    virtual std::shared_ptr<IAssetBundle> Get(const AssetIdentifier& assetIdentifier) = 0;
};

class AutomaticAssetBundleProvider final : public IAssetBundleProvider {
public:
    explicit AutomaticAssetBundleProvider(IAutomaticAssetBundlesAccessRepository& archives)
        : archives_(archives) {}
    // The first call opens the archive, so that a damaged one is deleted and fetched again before a
    // feature relies on it. Also false for damaged ones that ship, which can't be fetched, and for
    // those that this program can't read.
    bool CanGetBundle(const AssetIdentifier& assetIdentifier) const override;
    std::shared_ptr<IAssetBundle> Get(const AssetIdentifier& assetIdentifier) override;

    void OnManifestChanged() { isIntact_.clear(); }

private:
    IAutomaticAssetBundlesAccessRepository& archives_;
    mutable std::map<std::string, bool> isIntact_;  // by id
};

// The services that all FeatureAssets use.
struct FeatureAssetsServices {
    const IFeatureAssetIdentifiers& identifiers;
    IAssetBundleProvider& archives;
    const ViewAssetLinker& linker;
    Event<>& modelsAreOutdated;
};

template <class Model> class FeatureAssets final : public IFeatureAssets<Model> {
public:
    FeatureAssets(const FeatureAssetsServices& services, const IAssetIdentifierProvider& identifier)
        : services_(services),
          identifier_(identifier),
          outdated_(services.modelsAreOutdated.Connect([this] { models_.clear(); })) {}

    bool AreAssetsAvailable() const override {
        return identifier_.CanProvide() && services_.archives.CanGetBundle(identifier_.Get());
    }
    Model& GetAssetModel() override {
        const AssetIdentifier id = identifier_.Get();
        const auto found = models_.find(id.Id);
        if (found != models_.end()) return found->second;
        return models_
            .try_emplace(id.Id, services_.archives.Get(id),
                         [this](Node& original) { services_.linker.LinkAssets(original); })
            .first->second;
    }

private:
    const FeatureAssetsServices& services_;
    const IAssetIdentifierProvider& identifier_;
    std::map<std::string, Model> models_;  // by theme
    const Connection outdated_;
};
