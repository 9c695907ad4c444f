#include "BoostersCostProvider.h"

int BoostersCostProvider::GetCost(std::string_view boosterId) const {
    constexpr struct {
        std::string_view id;
        int coins;
    } prices[] = {{InventoryItem::BoosterRocket, 900},
                  {InventoryItem::BoosterBomb, 1300},
                  {InventoryItem::BoosterMagic, 1900},
                  {InventoryItem::BoosterShuffle, 1900},
                  {InventoryItem::BoosterClearSingle, 1900}};
    for (const auto& [id, coins] : prices)
        if (id == boosterId) return coins;
    return 3900;
}
