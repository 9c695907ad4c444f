#include "CustomizationItemVariationSorter.h"

#include "CustomizationItemAvailability.h"
#include "IAppliedItemsModel.h"
#include "ICustomizationItemRetriever.h"
#include "story/customization/CustomizationItem.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/outfits/IOutfitsCustomizationModel.h"

#include <algorithm>

CustomizationItemVariationSorter::SortedVariation CustomizationItemVariationSorter::Classify(
    const ICustomizable& customizable, const SharedVariation& variation) const {
    const std::string& id = variation->Id();
    const bool isForSale = outfitsModel_.IsPurchasable(id) && !outfitsModel_.IsPurchased(id);
    const CustomizationItem* const item =
        services_.customizationItemRetriever.GetCustomizationItem(*variation);
    if (!item)
        return {isForSale ? shop : character, id.empty() ? 0 : isForSale ? 2 : 1, "", variation};

    const bool isPreferred = services_.IsPreferred(customizable, id);
    const bool isApplied = services_.appliedItemsModel.IsItemApplied(customizable.Id(), id);
    const bool isLeft = services_.availableCustomizationItemModel.GetNumAvailable(id) > 0;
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
    std::vector<SortedVariation> all;
    for (const SharedVariation& variation : variations) {
        all.push_back(Classify(*customizable, variation));
        // Creates the group: groups are in the order of their first variations.
        sortedVariations[all.back().group];
    }
    std::ranges::stable_sort(all, [](const SortedVariation& a, const SortedVariation& b) {
        return std::tie(a.rank, a.name) < std::tie(b.rank, b.name);
    });
    for (SortedVariation& one : all)
        sortedVariations[one.group].push_back(std::move(one.variation));
}
