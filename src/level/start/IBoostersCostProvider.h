#pragma once
#include <string>

struct IBoostersCostProvider {
    virtual ~IBoostersCostProvider() = default;
    virtual std::string PurchaseCurrency() const = 0;
    virtual int PurchaseAmount() const = 0;  // so many come at once, for this price:
    virtual int GetCost(std::string_view boosterId) const = 0;
};
