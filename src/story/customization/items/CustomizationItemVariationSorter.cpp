#include "CustomizationItemVariationSorter.h"

#include "CustomizationItemAvailability.h"
#include "IAppliedItemsModel.h"
#include "ICustomizationItemRetriever.h"
#include "story/customization/CustomizationItem.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/outfits/IOutfitsCustomizationModel.h"

#include <algorithm>

CustomizationItemVariationSorter::Sorted CustomizationItemVariationSorter::Judge(
    const ICustomizable& customizable, const SharedVariation& variation) const {
    const std::string& id = variation->Id();
    const bool isForSale = outfitsModel_.IsPurchasable(id) && !outfitsModel_.IsPurchased(id);
    const CustomizationItem* const item =
        s_.customizationItemRetriever.GetCustomizationItem(*variation);
    if (!item)
        return {isForSale ? shop : character, id.empty() ? 0 : isForSale ? 2 : 1, "", variation};

    const bool isPreferred = s_.IsPreferred(customizable, id);
    const bool isApplied = s_.appliedItemsModel.IsItemApplied(customizable.Id(), id);
    const bool isLeft = s_.availableCustomizationItemModel.GetNumAvailable(id) > 0;
    const char* const group = isForSale                  ? shop
                              : isPreferred || isApplied ? character
                              : isLeft                   ? inventory
                                                         : shop;
    if (isPreferred) return {group, 3, "", variation};
    if (isApplied) return {group, 4, item->name, variation};
    return {group, isLeft ? 5 : 6, "", variation};
}

void CustomizationItemVariationSorter::Sort(const SharedCustomizable& customizable,
                                            const std::vector<SharedVariation>& variations,
                                            SortedVariationCollection& sortedVariations) {
    std::vector<Sorted> all;
    for (const SharedVariation& variation : variations) {
        all.push_back(Judge(*customizable, variation));
        // Creates the group: groups are in the order of their first variations.
        sortedVariations[all.back().group];
    }
    std::ranges::stable_sort(all, [](const Sorted& a, const Sorted& b) {
        return std::tie(a.rank, a.name) < std::tie(b.rank, b.name);
    });
    for (Sorted& one : all) sortedVariations[one.group].push_back(std::move(one.variation));
}
