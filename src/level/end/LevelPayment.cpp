#include "LevelPayment.h"

#include "ILevelCompletedRewards.h"
#include "LevelCompletedRewardReminder.h"
#include "economy/items/IInventoryManager.h"
#include "economy/items/InventoryItem.h"
#include "foundation/log/log.h"
#include "level/rewards/ILevelRewardsModel.h"
#include "liveops/entrypoints/IVisualReminders.h"
#include "liveops/events/ICollectionEventRewards.h"

#include <cmath>

static constexpr LogCategory levelCompleted{"LevelCompleted"};

bool LevelPayment::IsKnown(const std::string& item) const {
    if (inventory_.GetMetaData(item)) return true;
    Log::Error(levelCompleted,
               "The rewards for a won level contain \"{0}\", but there is no such item", item);
    return false;
}

// The amount that the player sees now. Presents and rewards from events have already been granted,
// but are shown later.
int LevelPayment::ShownAmount(const std::string& item) const {
    const GameItemId id{"Inventory", item};
    return inventory_.GetAmount(item) - lastVisualReward_.AmountToShow(id) -
           eventRewards_.AmountToShow(id);
}

int LevelPayment::GiveBaseRewards(const LevelPlayingContext& context) const {
    const auto rewards = levelCompletedRewards_.FindRewards(context, true);
    if (rewards.empty())
        Log::Warning(levelCompleted, "There are no rewards for levels of the kind {0}",
                     context.GetFullContextKey());
    int coins = 0;
    for (const auto& [item, amount] : rewards) {
        if (!IsKnown(item)) continue;
        Add(item, amount, "levelCompleted");
        if (item == InventoryItem::Coin) coins += amount;
    }
    return coins;
}

void LevelPayment::AddCoins(int amount) const {
    if (amount > 0) Add(InventoryItem::Coin, amount, "aftermath");
}

// If an item is granted several times, its first reminder shows the total.
void LevelPayment::Add(const std::string& item, int amount, std::string_view reason) const {
    const int held = ShownAmount(item);
    inventory_.Add(item, amount, reason);
    for (const auto& reward : visualReminders_.GetReminders<LevelCompletedRewardReminder>())
        if (reward->ItemId() == item) return reward->SetAddedAmount(reward->AddedAmount() + amount);
    visualReminders_.AddReminder(
        std::make_shared<LevelCompletedRewardReminder>(item, held, amount));
}

// Uses single precision, and rounds halves to the even number.
void LevelPayment::Multiply(const std::string& item, float factor) const {
    constexpr float nothing = 1.01f;
    if (factor <= nothing) return;
    for (const auto& reward : visualReminders_.GetReminders<LevelCompletedRewardReminder>()) {
        if (reward->ItemId() != item) continue;
        const auto added = float(reward->AddedAmount());
        const int extra = int(std::nearbyint(factor * added - added));
        inventory_.Add(item, extra, "levelCompletedMultiplier");
        reward->Multiply(int(std::nearbyint(factor)), extra);
    }
}

void LevelPayment::Multiply(const LevelPlayingContext& context) const {
    for (const auto& [item, factor] : levelCompletedRewards_.FindMultipliers(context, true))
        Multiply(item, factor);
    eventRewards_.SetCounterStarts();
}
