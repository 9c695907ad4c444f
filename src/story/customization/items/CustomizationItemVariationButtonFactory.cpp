#include "CustomizationItemVariationButtonFactory.h"

#include "CustomizationItemAssets.h"
#include "CustomizationItemVariationButton.h"
#include "ICustomizationItemRetriever.h"
#include "engine/node/node.h"
#include "story/customization/CustomizationItem.h"
#include "story/customization/choosing/ICustomizationAvailabilityProvider.h"
#include "story/customization/core/ICustomizable.h"

#include <algorithm>

// Hair colours and fabrics only show their picture, other items also their name.
static std::unique_ptr<Node> CreateButtonOf(const CustomizationItem* item) {
    if (!item) return CustomizationItemAssets::CreateNoneCustomizationItemVariationButton();
    static constexpr const char* swatches[] = {"Fabrics", "HairColours"};
    return std::ranges::count(swatches, item->Domain())
               ? CustomizationItemAssets::CreateCustomizationItemVariationButtonTopAlignedIcon()
               : CustomizationItemAssets::CreateCustomizationItemVariationButton();
}

bool CustomizationItemVariationButtonFactory::IsExcluded(const SharedCustomizable& customizable,
                                                         const SharedVariation& variation) const {
    return itemRetriever_.GetCustomizationItem(*variation) &&
           !availability_.IsVariationVisible(customizable, variation);
}

std::unique_ptr<Node> CustomizationItemVariationButtonFactory::TryCreateButton(
    const SharedCustomizable& customizable, const SharedVariation& variation) {
    const CustomizationItem* const item = itemRetriever_.GetCustomizationItem(*variation);
    if (!item && !variation->Id().empty()) return nullptr;
    std::unique_ptr<Node> node = CreateButtonOf(item);
    node->Find<CustomizationItemVariationButton>()->UpdateUI(*customizable, *variation, item);
    return node;
}
