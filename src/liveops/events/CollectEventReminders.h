// Notes on what a won level has brought to the event that collects, for the screen after it.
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

    const std::shared_ptr<const RewardData> rewardData;  // the result's own

private:
    VisualRewardItem item_;
};
