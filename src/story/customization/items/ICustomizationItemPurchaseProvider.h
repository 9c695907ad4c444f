// What further copies of items cost, and with what they are paid.
#pragma once

struct CustomizationItem;

struct ICustomizationItemPurchaseProvider {
    virtual ~ICustomizationItemPurchaseProvider() = default;
    virtual int GetAvailableFunds() const = 0;
    virtual int GetPrice(const CustomizationItem& item) const = 0;
    virtual void Spend(const CustomizationItem& itemToBuy, int amount) = 0;
};
