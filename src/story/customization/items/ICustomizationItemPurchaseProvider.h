// What another copy of an item costs, and what the player pays with.
#pragma once

struct CustomizationItem;

struct ICustomizationItemPurchaseProvider {
    virtual ~ICustomizationItemPurchaseProvider() = default;
    virtual int GetAvailableFunds() const = 0;
    virtual int GetPrice(const CustomizationItem& item) const = 0;
    virtual void Spend(const CustomizationItem& itemToBuy, int amount) = 0;
};
