// What modules ask for when they need a picture of theirs, a view or a table: by class or by
// interface. A module's model is a struct whose functions call these:
//
//   Node& Reward(Node& parent) { return Assets::Create("Rewards/RewardWidget", parent); }
#pragma once
#include "engine/node/templates.h"
#include "foundation/records/type_name.h"

#include <functional>
#include <map>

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

// Assets that come later, as one archive.
struct IAssetBundle {
    virtual ~IAssetBundle() = default;
    // The path of a template by its bare name, "EndlessOfferMainView". None if it isn't in there.
    virtual const std::string* FindAsset(std::string_view name) const = 0;
};

namespace AssetLoader {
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
