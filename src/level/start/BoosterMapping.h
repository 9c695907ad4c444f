// Which power piece stands on the board for a booster that was picked before the level.
#pragma once
#include "economy/items/InventoryItem.h"

struct BoosterMapping {
    // Empty for boosters that are no piece.
    static std::string_view GetPieceIdFromItem(std::string_view item) {
        if (item == InventoryItem::BoosterRocket) return "h";
        if (item == InventoryItem::BoosterBomb) return "b";
        if (item == InventoryItem::BoosterMagic) return "m";
        if (item == InventoryItem::BoosterHelperMissile) return "s";
        return "";
    }
};
