// Creates nodes from the templates in content/Customization/. Each has its component on the top
// node.
#pragma once
#include <memory>
#include <string>

class Node;
struct IChooseCustomizationView;

namespace CustomizationAssets {
// Returns null if there is no such template.
IChooseCustomizationView* CreateChooseCustomizationView();
// The caller places these nodes. Throws if there is no such template.
std::unique_ptr<Node> CopyOf(const std::string& path);
std::unique_ptr<Node> CreateCustomizableVariationButton();
std::unique_ptr<Node> CreateCustomizableTabButton();
std::unique_ptr<Node> CreateCustomizableConnectionButton();
}  // namespace CustomizationAssets
