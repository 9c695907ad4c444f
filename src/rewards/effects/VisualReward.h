// The display of a grant: each item with the amounts before and after. Create it before the items
// are granted, otherwise both amounts are too high.
#pragma once
#include "economy/grants/GameItemId.h"

#include <memory>

struct RewardPackage;

// One item of the display.
struct VisualRewardItem {
    GameItemAmount itemAmount;
    int startAmount = 0, endAmount = 0;
};

struct RewardViewSetup {
    std::string title, subtitle;  // translated
    bool blurBackground = false;
    bool showExternalWidget = false;  // offers a video with the reward
    bool showTargets = true;          // false if everything flies to the view behind
};

struct VisualReward {
    std::shared_ptr<const RewardPackage> rewardPackage;  // as it is granted
    std::vector<VisualRewardItem> items;                 // as received, with boxes opened
    RewardViewSetup viewSetup;

    // Adds up all entries, because a box may contain more of an item that is also given directly.
    int AmountOf(const GameItemId& id) const {
        int amount = 0;
        for (const VisualRewardItem& item : items)
            if (item.itemAmount.id == id) amount += item.endAmount - item.startAmount;
        return amount;
    }
};

// A note for IVisualReminders about a reward from a level or an event that is yet to be shown.
struct IVisualRewardReminder {
    virtual ~IVisualRewardReminder() = default;
    virtual const VisualRewardItem& Item() const = 0;
    virtual std::string ItemId() const = 0;  // the id that counters and grids use
};
