#include "BuiltContent.h"

#include "engine/assets/asset_loader.h"
#include "engine/files/roots.h"
#include "foundation/files/file_directory.h"

#include <set>

namespace {
struct SharedArchive final : IAssetBundle {
    const std::string* FindAsset(std::string_view name) const override {
        return &*names.emplace(name).first;
    }
    mutable std::set<std::string, std::less<>> names;
};

struct OpenShared final : IDownloadRequest {
    Routine Download(EnumeratorResult<DownloadResult> result, std::function<void(float)>) override {
        result.value.assetBundle = std::make_shared<SharedArchive>();
        co_return;
    }
};
}  // namespace

bool BuiltContent::DoesAssetBundleExist(const AssetIdentifier& assetId) const {
    return assetId.Id == "Shared";
}

std::shared_ptr<IDownloadRequest> BuiltContent::CreateRequest(const AssetIdentifier& assetId) {
    if (!DoesAssetBundleExist(assetId))
        throw std::logic_error("No entry found in any database for asset ID " + assetId.Id);
    return std::make_shared<OpenShared>();
}

Routine BuiltContent::LoadAsset(std::string path, DataType type,
                                std::function<void(const void*)> result) {
    const auto file = FileDirectory(fileRoots.content).GetPath(path + ".json");
    if (file && FileSystem::FileExists(*file)) result(Templates::Current().FindData(path, type));
    co_return;
}
