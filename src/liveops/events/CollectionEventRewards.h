/*
 * Connects levels with collection events: one class tells the level's reward modifiers which item
 * the current event collects, and the others scale the collected amounts, pass them to the event
 * and hand out what was earned. The modifier is applied before the event counts the items, so
 * doubled items also fill steps faster.
 */
#pragma once
#include "ICollectionEventRewards.h"
#include "ICollectionEvents.h"
#include "level/rewards/ILevelRewardsModifiers.h"

struct ICollectionEventsListener;
struct IGameItemAmountGetter;
struct IGameItemsDistributor;
struct ILastVisualRewardRegistry;
struct ILevelSessionEvents;
struct IVisualReminders;
struct IVisualRewardFactory;

// Makes the event's item count more in hard levels, and during double rewards.
class CollectionEventsLevelRewardsModifiersAffectedItems
    : public ILevelRewardsModifiersAffectedItemsProvider {
public:
    CollectionEventsLevelRewardsModifiersAffectedItems(
        const ICollectionEvents& collectionEvents,
        ILevelRewardsModifiersAffectedItemsProviderRegistryWriter& registry)
        : collectionEvents_(collectionEvents) {
        // Comes last, when collectionEvents_ is bound, so AffectedItems already works if it is
        // called during registration.
        registry.Register(*this);
    }
    std::vector<std::string> AffectedItems() const override;

private:
    const ICollectionEvents& collectionEvents_;
};

// The amount modifier sees only a number, not the item, so isItemAffected has to be asked first.
struct RewardsCollectionModifierWithReminder {
    const ILevelRewardsModifiersIsItemAffected& isItemAffected;
    const ILevelRewardsModifiersAmountModifier& amounts;
    ILevelRewardsModifiersAffectedItemsReminderWriter& reminder;

    CollectedItems Modify(CollectedItems items) const;
};

// Copying this copies only references, so each service must outlive CollectionEventRewards.
struct CollectionEventRewardsServices {
    ICollectionEvents& collectionEvents;
    const ICollectionEventsListener& listener;
    RewardsCollectionModifierWithReminder& modifier;
    IVisualReminders& visualReminders;
    IVisualRewardFactory& visualRewardFactory;
    IGameItemsDistributor& distributor;
    const IGameItemAmountGetter& held;
    const ILastVisualRewardRegistry& present;
};

class CollectionEventRewards : public ICollectionEventRewards {
public:
    CollectionEventRewards(const CollectionEventRewardsServices& services,
                           ILevelSessionEvents& levels);

    void Give() override;
    int AmountToShow(const GameItemId& item) const override;
    void SetCounterStarts() override;

private:
    void Grant(const std::shared_ptr<const RewardData>& step);

    const CollectionEventRewardsServices services_;
    // Declared after services_, which its handler uses, so it is created later and destroyed
    // earlier.
    const Connection attemptStarted_;
};
