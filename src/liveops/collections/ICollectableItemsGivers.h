// What the player gets for his collections.
#pragma once
#include "foundation/events/event.h"

struct ICollectableItem;
struct ICollectableItemsCollection;

struct ICollectableItemsNewItemGiver {
    virtual ~ICollectableItemsNewItemGiver() = default;
    // For one card. Without any nothing happens.
    virtual void GiveNewItem(const ICollectableItem& itemToUnlock) = 0;
    virtual bool CanAffordNewItem() const = 0;
};

struct ICollectableItemsRewardGiver {
    virtual ~ICollectableItemsRewardGiver() = default;

    Event<> CollectionGivenReward;

    // Asks neither whether all is there nor whether it was given before: that is up to the caller.
    virtual void Give(ICollectableItemsCollection& collectableItemsCollection) = 0;
};
