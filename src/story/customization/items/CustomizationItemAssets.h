// The templates of items, below content/CustomizationItems/. They are copies for their owners to
// place.
#pragma once
#include <memory>

class Node;

namespace CustomizationItemAssets {
// With a CustomizationItemVariationButton on top:
std::unique_ptr<Node> CreateCustomizationItemVariationButton();
std::unique_ptr<Node> CreateNoneCustomizationItemVariationButton();  // to choose nothing
std::unique_ptr<Node> CreateCustomizationItemVariationButtonTopAlignedIcon();
// With a CustomizationItemRewardIcon on top:
std::unique_ptr<Node> CreateCustomizationItemRewardIcon();
std::unique_ptr<Node> CreateCustomizationItemClaimIcon();
// Stands for several items of which it isn't known yet which one will come.
std::unique_ptr<Node> CreateMoreCustomizationVariationButton();
}  // namespace CustomizationItemAssets
