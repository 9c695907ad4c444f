// The templates of choosing. Below content/Customization/, each with its component on top.
#pragma once
#include <memory>
#include <string>

class Node;
struct IChooseCustomizationView;

namespace CustomizationAssets {
// None, and a line in the log, when there is no such template.
IChooseCustomizationView* CreateChooseCustomizationView();
// For their owners to place. A template that isn't there is an error.
std::unique_ptr<Node> CopyOf(const std::string& path);
std::unique_ptr<Node> CreateCustomizableVariationButton();
std::unique_ptr<Node> CreateCustomizableTabButton();
std::unique_ptr<Node> CreateCustomizableConnectionButton();
}  // namespace CustomizationAssets
