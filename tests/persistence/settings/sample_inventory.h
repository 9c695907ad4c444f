// A section of the player's document that counts items. A merge adds up what was won on both sides.
#pragma once
#include "foundation/records/members.h"

#include <map>

struct SampleInventory {
    std::map<std::string, int> amounts;
    void Members(MemberList& m) { m("amounts", amounts, AtLeast(0)); }
    void MergeFromOther(const SampleInventory& newest, const SampleInventory* last) {
        for (const auto& [item, amount] : newest.amounts) amounts[item] += amount;
        if (!last) return;
        for (const auto& [item, amount] : last->amounts) amounts[item] -= amount;
    }
};
