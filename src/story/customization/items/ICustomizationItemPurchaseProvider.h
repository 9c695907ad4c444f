// Returns the price of another copy of an item, and takes the player's coins for it.
#pragma once

struct CustomizationItem;

struct ICustomizationItemPurchaseProvider {
    virtual ~ICustomizationItemPurchaseProvider() = default;
    virtual int GetAvailableFunds() const = 0;
    virtual int GetPrice(const CustomizationItem& item) const = 0;
    virtual void Spend(const CustomizationItem& itemToBuy, int amount) = 0;
};
