// Finds the item behind a variation. Both have the same id.
#pragma once

struct CustomizationItem;
struct ICustomizableVariation;

struct ICustomizationItemRetriever {
    virtual ~ICustomizationItemRetriever() = default;
    // Null if the variation isn't an item.
    virtual const CustomizationItem* GetCustomizationItem(
        const ICustomizableVariation& variation) const = 0;
};
