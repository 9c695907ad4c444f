// Lists the items whose amount is shown as a time, and the item that each of them makes free.
// BoosterCross_Unlimited and BoosterMissile_Unlimited are missing, because these boosters aren't in
// BoostersMetaData.json. If you add one there, also add it here, otherwise players see "1800"
// instead of "30m".
#pragma once
#include "economy/grants/GameItemId.h"

namespace UnlimitedItemsProvider {
struct Unlimited {
    std::string_view key, correspondingItem;
};
inline constexpr Unlimited all[] = {{"BoosterBomb_Unlimited", "BoosterBomb"},
                                    {"BoosterRocket_Unlimited", "BoosterRocket"},
                                    {"BoosterMagic_Unlimited", "BoosterMagic"},
                                    {"UnlimitedLives", "Life"}};

inline bool IsUnlimitedType(std::string_view inventoryItem) {
    for (const Unlimited& one : all)
        if (one.key == inventoryItem) return true;
    return false;
}

inline bool IsUnlimitedType(const GameItemId& id) {
    return (id.domain == "Inventory" || id.domain == "LivesManager") && IsUnlimitedType(id.item);
}

// Returns any other item unchanged.
inline std::string_view GetCorrespondingNonUnlimitedItem(std::string_view unlimitedItem) {
    for (const Unlimited& one : all)
        if (one.key == unlimitedItem) return one.correspondingItem;
    return unlimitedItem;
}
}  // namespace UnlimitedItemsProvider
