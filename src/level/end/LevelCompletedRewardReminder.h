// Tells the screens after a won level what it has added to one item.
#pragma once
#include "rewards/core/VisualReward.h"

class LevelCompletedRewardReminder : public IVisualRewardReminder {
public:
    LevelCompletedRewardReminder(std::string item, int fullAmountBeforeAddition, int addedAmount)
        : item_{{{"Inventory", std::move(item)}, 1},
                fullAmountBeforeAddition,
                fullAmountBeforeAddition + addedAmount} {}

    const VisualRewardItem& Item() const override { return item_; }
    std::string ItemId() const override { return item_.itemAmount.id.item; }

    int AddedAmount() const { return item_.endAmount - item_.startAmount; }
    void SetAddedAmount(int addedAmount) { item_.endAmount = item_.startAmount + addedAmount; }

    int multiplier = 0;  // that was applied to it

private:
    VisualRewardItem item_;
};
