// Items that the player already owns, but whose arrival no screen has shown yet.
#pragma once
#include <map>
#include <string>
#include <utility>

struct InventoryTracker {
    static void AddItems(const std::string& id, int amount) { itemAmounts[id] += amount; }
    static int ClaimItems(const std::string& id) {
        const auto waiting = itemAmounts.extract(id);
        return waiting ? waiting.mapped() : 0;
    }
    static void Clear() { itemAmounts.clear(); }

    static inline std::map<std::string, int> itemAmounts;
};
