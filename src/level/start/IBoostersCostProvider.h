#pragma once
#include <string>

struct IBoostersCostProvider {
    virtual ~IBoostersCostProvider() = default;
    virtual std::string PurchaseCurrency() const = 0;
    virtual int PurchaseAmount() const = 0;  // how many the player gets for GetCost
    virtual int GetCost(std::string_view boosterId) const = 0;
};
