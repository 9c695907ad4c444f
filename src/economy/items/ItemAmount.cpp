#include "ItemAmount.h"

#include <algorithm>

int GetAmount(const std::vector<ItemAmount>& items, std::string_view itemId) {
    const auto found = std::ranges::find(items, itemId, &ItemAmount::itemId);
    return found == items.end() ? 0 : found->amount;
}

std::vector<ItemAmount> GetMergedItems(const std::vector<ItemAmount>& items) {
    std::vector<ItemAmount> merged;
    for (const ItemAmount& item : items) {
        const auto found = std::ranges::find(merged, item.itemId, &ItemAmount::itemId);
        if (found == merged.end())
            merged.push_back(item);
        else
            found->amount += item.amount;
    }
    return merged;
}
