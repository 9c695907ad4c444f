#include "BuiltContent.h"

#include "engine/assets/asset_loader.h"
#include "engine/files/roots.h"
#include "foundation/files/file_directory.h"

#include <set>

namespace {
struct SharedArchive final : IAssetBundle {
    explicit SharedArchive(std::string folder) : folder(std::move(folder)) {}
    const std::string* FindAsset(std::string_view name) const override {
        return &*names.insert(folder + std::string(name)).first;
    }
    const std::string folder;  // below content/, "" or with a slash
    mutable std::set<std::string, std::less<>> names;
};

constexpr std::string_view scenes = "Cutscenes_";

struct OpenShared final : IDownloadRequest {
    explicit OpenShared(std::string folder) : folder(std::move(folder)) {}
    Routine Download(EnumeratorResult<DownloadResult> result, std::function<void(float)>) override {
        result.value.assetBundle = std::make_shared<SharedArchive>(folder);
        co_return;
    }
    const std::string folder;
};
}  // namespace

bool BuiltContent::DoesAssetBundleExist(const AssetIdentifier& assetId) const {
    if (!assetId.Id.starts_with(scenes)) return assetId.Id == "Shared";
    const auto folder =
        FileDirectory(fileRoots.content).GetPath("Cutscenes/" + assetId.Id.substr(scenes.size()));
    return folder && FileSystem::DirectoryExists(*folder);
}

std::shared_ptr<IDownloadRequest> BuiltContent::CreateRequest(const AssetIdentifier& assetId) {
    if (!DoesAssetBundleExist(assetId))
        throw std::logic_error("No entry found in any database for asset ID " + assetId.Id);
    return std::make_shared<OpenShared>(assetId.Id.starts_with(scenes) ? "Cutscenes/" : "");
}

Routine BuiltContent::LoadAsset(std::string path, DataType type,
                                std::function<void(const void*)> result) {
    const auto file = FileDirectory(fileRoots.content).GetPath(path + ".json");
    if (file && FileSystem::FileExists(*file)) result(Templates::Current().FindData(path, type));
    co_return;
}
