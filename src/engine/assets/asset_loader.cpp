#include "asset_loader.h"

Node& AssetLoader::GetNode(const IAssetBundle& bundle, std::string_view subPathWithExtension,
                           const PrefabModifier& prefabModifierCallback) {
    std::string_view name = subPathWithExtension.substr(subPathWithExtension.rfind('/') + 1);
    name = name.substr(0, name.rfind('.'));
    const std::string* const path = bundle.FindAsset(name);
    Node* const node = path ? Templates::Current().Original(*path) : nullptr;
    if (!node)
        throw std::runtime_error("Null object loaded from asset bundle : " + std::string(name));
    if (prefabModifierCallback) prefabModifierCallback(*node);
    return *node;
}
