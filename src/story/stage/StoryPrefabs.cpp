#include "StoryPrefabs.h"

#include "cloud/content/IDownloadRequestFactory.h"
#include "engine/assets/asset_loader.h"
#include "engine/node/find_original.h"
#include "engine/node/node_tree.h"
#include "story/locations/ILocationSwitcher.h"

// ---------------------------------------------------------------- archives
Routine AssetBundleStoryPrefabsLoader::LoadStoryPrefab(std::string prefabId,
                                                       EnumeratorResult<Node*> result) {
    result.value = nullptr;
    co_yield FetchBundle(prefabId);
    const auto bundle = bundlePool_.find(prefabId);
    if (bundle == bundlePool_.end()) co_return;
    if (const std::string* const path =
            bundle->second->FindAsset(AssetIdentifier{prefabId}.GetFilenameId()))
        result.value = FindOriginal(*path);
}

Routine AssetBundleStoryPrefabsLoader::FetchBundle(std::string prefabId) {
    const AssetIdentifier identifier{prefabId};
    if (bundlePool_.contains(prefabId) || !existenceQuerier_.DoesAssetBundleExist(identifier))
        co_return;
    EnumeratorResult<DownloadResult> downloadResult;
    co_yield downloadRequestFactory_.CreateRequest(identifier)->Download(downloadResult, {});
    if (downloadResult.value.Success()) bundlePool_[prefabId] = downloadResult.value.assetBundle;
}

// ---------------------------------------------------------------- objects
Node* StoryPrefabsController::Find(const std::string& prefabId) const {
    const auto found = loadedPrefabs_.find(prefabId);
    Node* const object = found == loadedPrefabs_.end() ? nullptr : found->second.Get();
    return object && !object->Scene().IsDestroyed() ? object
                                                    : nullptr;  // its place may be unloading
}

// Checks again after loading, because another call may have placed the object meanwhile.
Routine StoryPrefabsController::PlaceStoryPrefab(std::string prefabId, Vector3 position,
                                                 Quaternion rotation) {
    if (Find(prefabId)) co_return;
    EnumeratorResult<Node*> original;
    co_yield loader_->LoadStoryPrefab(prefabId, original);
    if (!original.value || Find(prefabId)) co_return;
    Node* const place = locationSwitcher_.CurrentVellumScene();
    Node& parent = place ? *place : NodeTree::Current().CurrentScene();
    std::unique_ptr<Node> object = original.value->Copy();
    object->SetWorldPosition(position);  // before it's added: a Moveable remembers this place
    object->SetWorldRotation(rotation);
    loadedPrefabs_[prefabId] = parent.Add(std::move(object));
    MoveStoryPrefab(prefabId, position, rotation);
}

void StoryPrefabsController::MoveStoryPrefab(const std::string& prefabId, Vector3 position,
                                             const Quaternion& rotation) {
    Node* const object = Find(prefabId);
    if (!object) return;
    object->SetWorldPosition(position);
    object->SetWorldRotation(rotation);
}

void StoryPrefabsController::RemoveStoryPrefab(const std::string& prefabId) {
    if (Node* const object = Find(prefabId)) object->Destroy();
    loadedPrefabs_.erase(prefabId);
}

void StoryPrefabsController::RemoveAllStoryPrefabs() {
    for (const auto& [id, object] : IterateStoryPrefabs()) object->Destroy();
    loadedPrefabs_.clear();
}

std::vector<std::pair<std::string, Node*>> StoryPrefabsController::IterateStoryPrefabs() const {
    std::vector<std::pair<std::string, Node*>> all;
    for (const auto& [id, unused] : loadedPrefabs_)
        if (Node* const object = Find(id)) all.emplace_back(id, object);
    return all;
}

void PlaceStoryPrefabActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("prefabId", PrefabId);
    m("position", Position);
    m("rotation", Rotation);
}
