// The power piece that a booster puts on the board if it was picked before the level.
#pragma once
#include "economy/items/InventoryItem.h"

struct BoosterMapping {
    // Empty for boosters that aren't pieces.
    static std::string_view GetPieceIdFromItem(std::string_view item) {
        if (item == InventoryItem::BoosterRocket) return "h";
        if (item == InventoryItem::BoosterBomb) return "b";
        if (item == InventoryItem::BoosterMagic) return "m";
        if (item == InventoryItem::BoosterHelperMissile) return "s";
        return "";
    }
};
