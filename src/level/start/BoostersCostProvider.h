#pragma once
#include "IBoostersCostProvider.h"
#include "economy/items/InventoryItem.h"

struct BoostersCostProvider : IBoostersCostProvider {
    std::string PurchaseCurrency() const override { return InventoryItem::Coin; }
    int PurchaseAmount() const override { return 3; }
    int GetCost(std::string_view boosterId) const override;
};
