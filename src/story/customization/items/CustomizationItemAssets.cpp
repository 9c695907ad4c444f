/*
 * Gives each kind of button or icon a function that passes a fixed template path to CopyOf and
 * hands the resulting node to the caller, who owns it through the unique_ptr; no state is shared
 * between calls.
 */
#include "CustomizationItemAssets.h"

#include "engine/node/node.h"
#include "story/customization/view/CustomizationAssets.h"

using CustomizationAssets::CopyOf;

// The compiler can't check these paths, so a template that is renamed or moved must be changed
// here too.
std::unique_ptr<Node> CustomizationItemAssets::CreateCustomizationItemVariationButton() {
    return CopyOf("CustomizationItems/CustomizationItemVariationButton");
}

std::unique_ptr<Node> CustomizationItemAssets::CreateNoneCustomizationItemVariationButton() {
    return CopyOf("CustomizationItems/NoneCustomizationItemVariationButton");
}

std::unique_ptr<Node>
CustomizationItemAssets::CreateCustomizationItemVariationButtonTopAlignedIcon() {
    return CopyOf("CustomizationItems/CustomizationItemVariationButtonTopAlignedIcon");
}

std::unique_ptr<Node> CustomizationItemAssets::CreateCustomizationItemRewardIcon() {
    return CopyOf("CustomizationItems/CustomizationItemRewardIcon");
}

std::unique_ptr<Node> CustomizationItemAssets::CreateCustomizationItemClaimIcon() {
    return CopyOf("CustomizationItems/CustomizationItemClaimIcon");
}

std::unique_ptr<Node> CustomizationItemAssets::CreateMoreCustomizationVariationButton() {
    return CopyOf("CustomizationItems/MoreCustomizationVariationButton");
}
