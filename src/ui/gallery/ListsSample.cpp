/*
 * Copies a template into a list, destroys the list's last row, and builds a new rewards package on
 * each request.
 */
#include "ListsSample.h"

#include "economy/grants/GameItemId.h"
#include "ui/views/widgets/GameItemRewardInstantiator.h"

void ListsSample::Members(MemberList& m) {
    m("rows", rows_);
    m("row", row_);
    m("rewards", rewards_);
}

void ListsSample::Actions(ActionList& a) {
    a("AddRow", [this] { row_.Copy(*rows_); });
    a("RemoveRow", [this] {
        if (const auto rows = rows_->Children(); !rows.empty()) rows.back()->Destroy();
    });
    a("ShowNextPackage", [this] { ShowNextPackage(); });
}

void ListsSample::ShowNextPackage() {
    GameItemsPackage package;
    // The number of icons goes round in threes: when package_ is 0, only the coins fit, at 1 the
    // star joins them, at 2 all three are there, and 3 starts again.
    for (const auto& [item, amount] : {std::pair{"Coin", 250}, {"star", 3}, {"Life", 1}})
        if (int(package.items.size()) <= package_ % 3)
            package.items.push_back({{"Inventory", item}, amount});
    ++package_;
    rewards_->InstantiateRewards(package);
}
