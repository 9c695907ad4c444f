// Notes about what the player has earned for the collection event in a level. The screen after the
// level shows them.
#pragma once
#include "ICollectionEvents.h"
#include "economy/items/InventoryKey.h"
#include "rewards/effects/VisualReward.h"

struct CollectEventResultReminder {
    const CollectResult result;
};

// One item of a step's reward.
class CollectEventRewardReminder : public IVisualRewardReminder {
public:
    CollectEventRewardReminder(VisualRewardItem item, std::shared_ptr<const RewardData> rewardData)
        : rewardData(std::move(rewardData)), item_(std::move(item)) {}

    const VisualRewardItem& Item() const override { return item_; }
    std::string ItemId() const override { return KeyOf(item_.itemAmount.id); }

    int AddedAmount() const { return item_.endAmount - item_.startAmount; }
    void SetFullAmountBeforeAddition(int amount) {
        item_.endAmount += amount - item_.startAmount;
        item_.startAmount = amount;
    }

    const std::shared_ptr<const RewardData> rewardData;  // the same object as in the result

private:
    VisualRewardItem item_;
};
