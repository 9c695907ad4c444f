// Creates nodes from the templates in content/CustomizationItems/. The caller places them.
#pragma once
#include <memory>

class Node;

namespace CustomizationItemAssets {
// With a CustomizationItemVariationButton on the top node:
std::unique_ptr<Node> CreateCustomizationItemVariationButton();
std::unique_ptr<Node> CreateNoneCustomizationItemVariationButton();  // for "nothing"
std::unique_ptr<Node> CreateCustomizationItemVariationButtonTopAlignedIcon();
// With a CustomizationItemRewardIcon on the top node:
std::unique_ptr<Node> CreateCustomizationItemRewardIcon();
std::unique_ptr<Node> CreateCustomizationItemClaimIcon();
// For several items, if it isn't known yet which of them the player will get.
std::unique_ptr<Node> CreateMoreCustomizationVariationButton();
}  // namespace CustomizationItemAssets
