// What modules ask for when they need a picture of theirs, a view or a table: by class or by
// interface. A module's model is a struct whose functions call these:
//
//   Node& Reward(Node& parent) { return Assets::Create("Rewards/RewardWidget", parent); }
#pragma once
#include "engine/node/templates.h"
#include "foundation/records/type_name.h"

#include <expected>
#include <functional>
#include <map>
#include <memory>

namespace TypeQuery {
// The first component of the node itself, not of those below it.
template <class T> T& FindImplementationOfTypeOnPrefab(Node& node) {
    if (T* const found = node.Find<T>()) return *found;
    throw std::runtime_error("No component on prefab implements interface " + NameOf(typeid(T)));
}
}  // namespace TypeQuery

// Assets that ship with the program.
namespace Assets {
// The original, which never comes alive; none if there is no such template.
template <class T> T* Get(const std::string& path) {
    Node* const node = Templates::Current().Original(path);
    return node ? &TypeQuery::FindImplementationOfTypeOnPrefab<T>(*node) : nullptr;
}
template <class T> T& Create(const std::string& path, Node& parent) {
    Node* const copy = Templates::Current().Copy(path, parent);
    if (!copy) throw std::runtime_error("There is no \"" + path + "\"");
    return TypeQuery::FindImplementationOfTypeOnPrefab<T>(*copy);
}
}  // namespace Assets

// An open archive. Each opening gives a handle of its own. All that is taken out of it, such as the
// originals of templates, lives as long as a handle; copies that are shown stay whole without one.
struct IAssetBundle {
    virtual ~IAssetBundle() = default;
    // The path of what has this name, for all who read by path. Folders before it may be left out,
    // and capitals don't count: "EndlessOfferMainView" finds "Views/EndlessOfferMainView.json".
    // None if it isn't in there.
    virtual const std::string* FindAsset(std::string_view name) const = 0;
    // The paths of all in a folder, "Manifests/".
    virtual std::vector<std::string> FindAssets(std::string_view /*folder*/) const { return {}; }
};

// The file may be replaced or deleted meanwhile. The error is a sentence with its path.
std::expected<std::shared_ptr<IAssetBundle>, std::string> OpenArchive(const std::string& filePath);

namespace AssetLoader {
// What is written in a file of an open archive, by its path and ending. It lives as long as that.
const std::string_view* FindText(std::string_view path, std::string_view ending = ".json");

// Called with each original before anything else is done with it.
using PrefabModifier = std::function<void(Node&)>;

// Folders and the ending of the path don't count: "Views/EndlessOfferMainView.prefab".
Node& GetNode(const IAssetBundle& bundle, std::string_view subPathWithExtension,
              const PrefabModifier& prefabModifierCallback = {});

template <class T> T* GetAsset(const IAssetBundle& bundle, std::string_view subPathWithExtension,
                               const PrefabModifier& prefabModifierCallback = {}) {
    return GetNode(bundle, subPathWithExtension, prefabModifierCallback).template Find<T>();
}
template <class T> T& GetAssetImplementingType(const IAssetBundle& bundle,
                                               std::string_view subPathWithExtension,
                                               const PrefabModifier& prefabModifierCallback = {}) {
    return TypeQuery::FindImplementationOfTypeOnPrefab<T>(
        GetNode(bundle, subPathWithExtension, prefabModifierCallback));
}
}  // namespace AssetLoader
