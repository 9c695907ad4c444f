/*
 * Turns what was collected in a level into event progress, grants the rewards of the steps this
 * fills, and leaves reminders for views to show later. Give passes the listener's items through
 * the modifier to Collect, then adds one reminder for the result and one for each reward item.
 * AmountToShow and SetCounterStarts read the reward reminders back, so they have nothing to work
 * on before Give, or once the next attempt has cleared them.
 */
#include "CollectionEventRewards.h"

#include "CollectEventReminders.h"
#include "ICollectionEventsListener.h"
#include "economy/grants/IGameItemAmountGetter.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/text/format.h"
#include "level/rewards/ILevelRewardsModel.h"
#include "level/session/ILevelSessionEvents.h"
#include "liveops/entrypoints/IVisualReminders.h"
#include "rewards/core/IVisualRewardFactory.h"

#include <algorithm>

// Gives one item or none. An event that is over still counts here, because the item type is looked
// up without checking the time.
std::vector<std::string> CollectionEventsLevelRewardsModifiersAffectedItems::AffectedItems() const {
    std::string item = collectionEvents_.GetCurrentCollectItemType();
    return item.empty() ? std::vector<std::string>() : std::vector{std::move(item)};
}

// Works on its own copy of the items, so the caller's counts stay as they were.
CollectedItems RewardsCollectionModifierWithReminder::Modify(CollectedItems items) const {
    for (auto& [item, amount] : items.collected) {
        if (!isItemAffected.IsItemAffected(item)) continue;
        amount = amounts.Modify(amount);
        reminder.SetAffected(item);
    }
    return items;
}

// ---------------------------------------------------------------- when the level is won
// When the next level begins, deletes notes that were never shown.
CollectionEventRewards::CollectionEventRewards(const CollectionEventRewardsServices& services,
                                               ILevelSessionEvents& levels)
    : services_(services), attemptStarted_(levels.AttemptStarted.Connect([this](const auto&) {
          services_.visualReminders.ClearReminders<CollectEventResultReminder>();
          services_.visualReminders.ClearReminders<CollectEventRewardReminder>();
      })) {}

void CollectionEventRewards::Give() {
    // Collect raises ProgressChanged, on which the next event may begin at once. The code below
    // therefore uses only the result, not the current event.
    const auto note =
        std::make_shared<CollectEventResultReminder>(services_.collectionEvents.Collect(
            services_.modifier.Modify(services_.listener.Collected())));
    services_.visualReminders.AddReminder(note);
    // A step may have no reward configured. It then gets neither a reminder nor a grant.
    for (const auto& step : note->result.rewards)
        if (step->reward) Grant(step);
}

void CollectionEventRewards::Grant(const std::shared_ptr<const RewardData>& step) {
    for (const VisualRewardItem& item :
         services_.visualRewardFactory.CreateVisualReward(step->reward)->items)
        services_.visualReminders.AddReminder(
            std::make_shared<CollectEventRewardReminder>(item, step));
    // The text names the exact step: event "fruit", begun as number 3, first step gives "fruit 3
    // 0". The number keeps two runs of the same event apart.
    services_.distributor.Distribute(
        {step->reward->gameItemsPackage, "collectionEvent",
         Format("{0} {1} {2}", step->collectEventId, step->numberOfEvent, step->stepIndex)});
}

// ---------------------------------------------------------------- after the level
int CollectionEventRewards::AmountToShow(const GameItemId& item) const {
    int amount = 0;
    for (const auto& note : services_.visualReminders.GetReminders<CollectEventRewardReminder>())
        if (note->Item().itemAmount.id == item) amount += note->AddedAmount();
    return amount;
}

// Sets the amounts from which the notes' counters start. The notes count up one after another, and
// the level's present continues where the last note ends.
void CollectionEventRewards::SetCounterStarts() {
    // For each item, the amount at which its next note starts counting.
    std::vector<std::pair<GameItemId, int>> counted;
    for (const auto& note : services_.visualReminders.GetReminders<CollectEventRewardReminder>()) {
        const GameItemId& id = note->Item().itemAmount.id;
        const auto held = services_.held.TryGetAmount(id);
        if (!held) continue;
        auto found = std::ranges::find(counted, id, &std::pair<GameItemId, int>::first);
        if (found == counted.end()) {
            // The held amount already includes everything granted. With 100 held, 20 in the
            // present and notes of 5 and 10, the first note starts at 100 - 20 - 15 = 65 and the
            // second at 70. It ends at 80, where the present goes on to 100.
            counted.emplace_back(id, *held - services_.present.AmountToShow(id) - AmountToShow(id));
            found = counted.end() - 1;
        }
        // Only the shown start is raised to 0. The running amount may stay negative, so that later
        // notes still end at the right total.
        note->SetFullAmountBeforeAddition(std::max(found->second, 0));
        found->second += note->AddedAmount();
    }
}
