// Loads assets by path and returns them as a class or interface:
//
//   auto& board = Assets::Create<VisualBoard>("GameBoard/VisualBoard", scene);
#pragma once
#include "engine/node/templates.h"
#include "foundation/records/type_name.h"

#include <expected>
#include <functional>
#include <map>
#include <memory>

namespace TypeQuery {
// Returns the node's first component of this type; doesn't look at the nodes below it.
template <class T> T& FindImplementationOfTypeOnPrefab(Node& node) {
    if (T* const found = node.Find<T>()) return *found;
    throw std::runtime_error("No component on prefab implements interface " + NameOf(typeid(T)));
}
}  // namespace TypeQuery

// Finds and copies templates by their path.
namespace Assets {
// Returns a component of the template itself, not of a copy, so it never runs. Null if there is no
// such template.
template <class T> T* Get(const std::string& path) {
    Node* const node = Templates::Current().FindOriginal(path);
    return node ? &TypeQuery::FindImplementationOfTypeOnPrefab<T>(*node) : nullptr;
}
template <class T> T& Create(const std::string& path, Node& parent) {
    Node* const copy = Templates::Current().Copy(path, parent);
    // Host::IsDamageError recognises this message, to advise players to install the game again.
    if (!copy) throw std::runtime_error("There is no \"" + path + "\"");
    return TypeQuery::FindImplementationOfTypeOnPrefab<T>(*copy);
}
}  // namespace Assets

// A handle to an open archive. Everything loaded from the archive, such as original templates,
// lives as long as any of its handles. Copies of templates keep the archive open themselves.
struct IAssetBundle {
    virtual ~IAssetBundle() = default;
    // Returns an asset's path, to be used wherever the engine takes a path, or null if it isn't in
    // the archive. The name may leave out folders, and case is ignored: "EndlessOfferMainView"
    // finds "Views/EndlessOfferMainView.json".
    virtual const std::string* FindAsset(std::string_view name) const = 0;
    // Returns the paths of all assets in a folder such as "Manifests/".
    virtual std::vector<std::string> FindAssets(std::string_view /*folder*/) const { return {}; }
};

// The file may be replaced or deleted while it's open. The error is a sentence that names the path.
std::expected<std::shared_ptr<IAssetBundle>, std::string> OpenArchive(const std::string& filePath);

namespace AssetLoader {
// Returns the text of a file in an open archive, or null. It is valid as long as the archive is
// open.
const std::string_view* FindText(std::string_view path, std::string_view ending = ".json");

// GetNode calls this with the template each time, before returning it.
using PrefabModifier = std::function<void(Node&)>;

// Ignores the folders and the extension of the path, as in "Views/EndlessOfferMainView.prefab".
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
