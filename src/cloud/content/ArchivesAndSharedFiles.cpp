#include "ArchivesAndSharedFiles.h"

#include "AutomaticAssetBundles.h"
#include "engine/assets/asset_loader.h"

#include <set>

namespace {
constexpr std::string_view sharedArchiveId = "Shared";

struct SharedArchive final : IAssetBundle {
    const std::string* FindAsset(std::string_view name) const override {
        return &*names.emplace(name).first;
    }
    mutable std::set<std::string, std::less<>> names;
};

struct SharedArchiveRequest final : IDownloadRequest {
    Routine Download(EnumeratorResult<DownloadResult> result, std::function<void(float)>) override {
        result.value.assetBundle = std::make_shared<SharedArchive>();
        co_return;
    }
};
}  // namespace

bool ArchivesAndSharedFiles::DoesAssetBundleExist(const AssetIdentifier& assetId) const {
    return assetId.Id == sharedArchiveId ||
           archives_.existenceQuerier.DoesAssetBundleExist(assetId);
}

bool ArchivesAndSharedFiles::IsAssetBundleCached(const AssetIdentifier& assetId) const {
    return assetId.Id == sharedArchiveId || archives_.existenceQuerier.IsAssetBundleCached(assetId);
}

std::uint64_t ArchivesAndSharedFiles::CountChanges() const {
    return archives_.existenceQuerier.CountChanges();
}

std::shared_ptr<IDownloadRequest> ArchivesAndSharedFiles::CreateRequest(
    const AssetIdentifier& assetId) {
    if (assetId.Id == sharedArchiveId) return std::make_shared<SharedArchiveRequest>();
    return archives_.requestFactory.CreateRequest(assetId);
}
