// An item and its amount, in the format of rewards, teams and customer support.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct ItemAmount {
    std::string itemId;
    int amount = 0;

    void Members(MemberList& m) {
        m("Type", itemId);
        m("Amount", amount);
    }
};

int GetAmount(const std::vector<ItemAmount>& items, std::string_view itemId);  // of the first entry
// One entry for each item, in the order in which they first appear.
std::vector<ItemAmount> GetMergedItems(const std::vector<ItemAmount>& items);
