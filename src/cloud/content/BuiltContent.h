// All archives, and "Shared": what ships as plain files, found by its path below content/. Screens
// name their sounds by path, so these stay there.
#pragma once
#include "IDownloadRequestFactory.h"

class AutomaticAssetBundlesSystem;

class BuiltContent final : public IExistenceQuerier, public IDownloadRequestFactory {
public:
    explicit BuiltContent(AutomaticAssetBundlesSystem& packed) : packed_(packed) {}

    bool DoesAssetBundleExist(const AssetIdentifier& assetId) const override;
    bool IsAssetBundleCached(const AssetIdentifier& assetId) const override;
    std::uint64_t Changes() const override;
    std::shared_ptr<IDownloadRequest> CreateRequest(const AssetIdentifier& assetId) override;

private:
    AutomaticAssetBundlesSystem& packed_;
};
