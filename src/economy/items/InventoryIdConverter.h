// The currency of special episodes has a domain of its own, but lies in the inventory: its id as
// an item and its key there. All other texts stay as they are.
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
