// Counters, grids and levels know what the inventory has by its key alone: "Coin". All else has the
// text of its id: "Accessories.hat".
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
