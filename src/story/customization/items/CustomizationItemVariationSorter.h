// Sorts variations into three groups: what is free, what the player owns, and what is for sale.
#pragma once
#include "story/customization/choosing/IVariationSorter.h"

struct CustomizationItemServices;
struct IOutfitsCustomizationModel;

class CustomizationItemVariationSorter final : public IVariationSorter {
public:
    // The view has groups of these names.
    static constexpr const char *character = "Character", *inventory = "Inventory", *shop = "Shop";

    CustomizationItemVariationSorter(const CustomizationItemServices& services,
                                     const IOutfitsCustomizationModel& outfitsModel)
        : services_(services), outfitsModel_(outfitsModel) {}
    void Sort(const SharedCustomizable& customizable,
              const std::vector<SharedVariation>& variations,
              SortedVariationCollection& sortedVariations) override;

private:
    struct SortedVariation {
        const char* group;
        int rank;          // within the group
        std::string name;  // sorted by this within a rank
        SharedVariation variation;
    };
    SortedVariation Classify(const ICustomizable& customizable,
                             const SharedVariation& variation) const;

    const CustomizationItemServices& services_;
    const IOutfitsCustomizationModel& outfitsModel_;
};
