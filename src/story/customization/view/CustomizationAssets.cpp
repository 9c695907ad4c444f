#include "CustomizationAssets.h"

#include "engine/assets/asset_loader.h"
#include "engine/node/node_tree.h"
#include "story/customization/choosing/IChooseCustomizationView.h"

#include <stdexcept>

std::unique_ptr<Node> CustomizationAssets::CopyOf(const std::string& path) {
    const Node* const original = Templates::Current().FindOriginal(path);
    // Host::IsDamageError looks for the words "There is no".
    if (!original) throw std::runtime_error("There is no \"" + path + "\"");
    return original->Copy();
}

IChooseCustomizationView* CustomizationAssets::CreateChooseCustomizationView() {
    Node* const view = Templates::Current().Copy("Customization/ChooseCustomizationView",
                                                 NodeTree::Current().PersistentScene());
    return view ? view->Find<IChooseCustomizationView>() : nullptr;
}

std::unique_ptr<Node> CustomizationAssets::CreateCustomizableVariationButton() {
    return CopyOf("Customization/CustomizableVariationButton");
}

std::unique_ptr<Node> CustomizationAssets::CreateCustomizableTabButton() {
    return CopyOf("Customization/CustomizableTabButton");
}

std::unique_ptr<Node> CustomizationAssets::CreateCustomizableConnectionButton() {
    return CopyOf("Customization/CustomizableConnectionButton");
}
