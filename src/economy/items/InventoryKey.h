// Counters, grids and levels refer to the inventory's items by their key alone, "Coin", and to all
// others by their full id, "Accessories.hat".
#pragma once
#include "economy/grants/GameItemId.h"

inline GameItemId ItemOfKey(std::string_view key) {
    GameItemId item;
    FromText(key, item);
    if (item.domain.empty()) item.domain = "Inventory";
    return item;
}

inline std::string KeyOf(const GameItemId& item) {
    return item.domain == "Inventory" ? item.item : ToText(item);
}
