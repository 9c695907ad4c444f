// A grant as it is shown: each item with the amount before and after. Make it before the items are
// given, or nothing counts up.
#pragma once
#include "economy/grants/GameItemId.h"

#include <memory>

struct RewardPackage;

// A line of the display. The reward of a won level on its screen is a LevelRewardItem.
struct VisualRewardItem {
    GameItemAmount itemAmount;
    int startAmount = 0, endAmount = 0;
};

struct RewardViewSetup {
    std::string title, subtitle;  // translated
    bool blurBackground = false;
    bool showExternalWidget = false;
    bool showTargets = true;  // false where all flies to the view behind
};

struct VisualReward {
    std::shared_ptr<const RewardPackage> rewardPackage;  // as it is given
    std::vector<VisualRewardItem> items;                 // as they turn out: without closed boxes
    RewardViewSetup viewSetup;

    // Of all items: a box may hold more of what lies beside it.
    int AmountOf(const GameItemId& id) const {
        int amount = 0;
        for (const VisualRewardItem& item : items)
            if (item.itemAmount.id == id) amount += item.endAmount - item.startAmount;
        return amount;
    }
};

// A note on what a level or an event has changed, for IVisualReminders.
struct IVisualRewardReminder {
    virtual ~IVisualRewardReminder() = default;
    virtual const VisualRewardItem& Item() const = 0;
    virtual std::string ItemId() const = 0;  // by which counters and grids know it
};
