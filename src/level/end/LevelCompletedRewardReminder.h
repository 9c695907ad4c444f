// Remembers how much of an item a win has granted, for the views that show it later.
// VisualAttemptFlowPoints deletes all of these at the start of an attempt, after AttemptStarted.
#pragma once
#include "rewards/effects/VisualReward.h"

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

    // Adds what a multiplier has brought. `shownMultiplier` is only displayed, and may be rounded.
    void Multiply(int shownMultiplier, int extraAmount) {
        if (multiplier_ < 1) amountPreMultiplier_ = AddedAmount();
        multiplier_ = shownMultiplier;
        SetAddedAmount(AddedAmount() + extraAmount);
    }
    int Multiplier() const { return multiplier_; }  // 0: none
    int AmountPreMultiplier() const {
        return multiplier_ < 1 ? AddedAmount() : amountPreMultiplier_;
    }

private:
    int multiplier_ = 0, amountPreMultiplier_ = 0;
    VisualRewardItem item_;
};
