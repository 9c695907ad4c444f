#include "BuiltContent.h"

#include "AutomaticAssetBundles.h"
#include "engine/assets/asset_loader.h"

#include <set>

namespace {
constexpr std::string_view shared = "Shared";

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

bool BuiltContent::DoesAssetBundleExist(const AssetIdentifier& assetId) const {
    return assetId.Id == shared || packed_.existenceQuerier.DoesAssetBundleExist(assetId);
}

bool BuiltContent::IsAssetBundleCached(const AssetIdentifier& assetId) const {
    return assetId.Id == shared || packed_.existenceQuerier.IsAssetBundleCached(assetId);
}

std::uint64_t BuiltContent::Changes() const { return packed_.existenceQuerier.Changes(); }

std::shared_ptr<IDownloadRequest> BuiltContent::CreateRequest(const AssetIdentifier& assetId) {
    if (assetId.Id == shared) return std::make_shared<SharedArchiveRequest>();
    return packed_.requestFactory.CreateRequest(assetId);
}
