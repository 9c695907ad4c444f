/*
 * Makes nodes by copying templates looked up by path. The chooser view is placed at once under the
 * persistent scene and comes back as a component, while the other three helpers go through CopyOf
 * and hand over an unplaced node that the caller then owns.
 */
#include "CustomizationAssets.h"

#include "engine/assets/asset_loader.h"
#include "engine/node/node_tree.h"
#include "story/customization/choosing/IChooseCustomizationView.h"

std::unique_ptr<Node> CustomizationAssets::CopyOf(const std::string& path) {
    return Templates::Current().GetOriginal(path).Copy();
}

IChooseCustomizationView* CustomizationAssets::CreateChooseCustomizationView() {
    Node* const view = Templates::Current().Copy("Customization/ChooseCustomizationView",
                                                 NodeTree::Current().PersistentScene());
    // Null is passed on here, so callers have to test the result.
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
