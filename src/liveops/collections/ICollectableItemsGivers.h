// Gives players items for cards, and rewards for complete collections.
#pragma once
#include "foundation/events/event.h"

struct ICollectableItem;
struct ICollectableItemsCollection;

struct ICollectableItemsNewItemGiver {
    virtual ~ICollectableItemsNewItemGiver() = default;
    // Costs one card. Does nothing if the player has none.
    virtual void GiveNewItem(const ICollectableItem& itemToUnlock) = 0;
    virtual bool CanAffordNewItem() const = 0;
};

struct ICollectableItemsRewardGiver {
    virtual ~ICollectableItemsRewardGiver() = default;

    Event<> CollectionGivenReward;

    // The caller must check that the collection is complete, and that its reward hasn't been given
    // yet.
    virtual void Give(ICollectableItemsCollection& collectableItemsCollection) = 0;
};
