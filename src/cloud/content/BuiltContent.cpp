#include "BuiltContent.h"

#include "AutomaticAssetBundles.h"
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

static bool IsUnpacked(const AssetIdentifier& assetId) {
    if (!assetId.Id.starts_with(scenes)) return assetId.Id == "Shared";
    const auto folder =
        FileDirectory(fileRoots.content).GetPath("Cutscenes/" + assetId.Id.substr(scenes.size()));
    return folder && FileSystem::DirectoryExists(*folder);
}

bool BuiltContent::DoesAssetBundleExist(const AssetIdentifier& assetId) const {
    return packed_.existenceQuerier.DoesAssetBundleExist(assetId) || IsUnpacked(assetId);
}

bool BuiltContent::IsAssetBundleCached(const AssetIdentifier& assetId) const {
    return (!packed_.existenceQuerier.DoesAssetBundleExist(assetId) && IsUnpacked(assetId)) ||
           packed_.existenceQuerier.IsAssetBundleCached(assetId);
}

std::uint64_t BuiltContent::Changes() const { return packed_.existenceQuerier.Changes(); }

std::shared_ptr<IDownloadRequest> BuiltContent::CreateRequest(const AssetIdentifier& assetId) {
    if (packed_.existenceQuerier.DoesAssetBundleExist(assetId) || !IsUnpacked(assetId))
        return packed_.requestFactory.CreateRequest(assetId);
    return std::make_shared<OpenShared>(assetId.Id.starts_with(scenes) ? "Cutscenes/" : "");
}
