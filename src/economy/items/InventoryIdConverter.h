// Converts between the item id and the inventory key of the special episodes' currency, which has a
// domain of its own but is kept in the inventory. Returns other strings unchanged.
#pragma once
#include "InventoryItem.h"

#include <string_view>

struct InventoryIdConverter {
    static constexpr std::string_view specialCurrency = "SpecialEpisodes.SpecialEpisodesCurrency";

    static std::string GameItemToInventory(std::string_view gameItemId) {
        return std::string(gameItemId == specialCurrency ? InventoryItem::SpecialEpisodesCurrency
                                                         : gameItemId);
    }
    static std::string InventoryToGameItem(std::string_view inventoryId) {
        return std::string(inventoryId == InventoryItem::SpecialEpisodesCurrency ? specialCurrency
                                                                                 : inventoryId);
    }
};
