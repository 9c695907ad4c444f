// Maps boosters to the power pieces that they put on the board.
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
