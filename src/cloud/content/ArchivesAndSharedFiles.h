// Provides all archives, and one called "Shared", which stands for the files that ship unpacked.
// Their names in it are their paths below content/. The sounds of screens are never packed, because
// screens refer to them by path.
#pragma once
#include "IDownloadRequestFactory.h"

class AutomaticAssetBundlesSystem;

class ArchivesAndSharedFiles final : public IExistenceQuerier, public IDownloadRequestFactory {
public:
    explicit ArchivesAndSharedFiles(AutomaticAssetBundlesSystem& packed) : archives_(packed) {}

    bool DoesAssetBundleExist(const AssetIdentifier& assetId) const override;
    bool IsAssetBundleCached(const AssetIdentifier& assetId) const override;
    std::uint64_t CountChanges() const override;
    std::shared_ptr<IDownloadRequest> CreateRequest(const AssetIdentifier& assetId) override;

private:
    AutomaticAssetBundlesSystem& archives_;
};
