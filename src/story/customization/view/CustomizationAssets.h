// The templates of choosing. Below content/Customization/, each with its component on top.
#pragma once
#include <memory>

class Node;
struct IChooseCustomizationView;

namespace CustomizationAssets {
// None, and a line in the log, when there is no such template.
IChooseCustomizationView* CreateChooseCustomizationView();
Node* GetCustomizableButton();  // the original
// For their owners to place.
std::unique_ptr<Node> CreateCustomizableVariationButton();
std::unique_ptr<Node> CreateCustomizableTabButton();
std::unique_ptr<Node> CreateCustomizableConnectionButton();
}  // namespace CustomizationAssets
