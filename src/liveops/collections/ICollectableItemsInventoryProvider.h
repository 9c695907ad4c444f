// What collections have to know of the things in them, whatever these are.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/events/event.h"

struct CollectableItemsEarnedGameItemData {
    GameItemAmount Amount;  // as many as have arrived
    bool WasAlreadyUnlocked = false;
};

struct ICollectableItemsInventoryProvider {
    virtual ~ICollectableItemsInventoryProvider() = default;

    Event<const CollectableItemsEarnedGameItemData&> EarnedGameItem;

    virtual bool HasUnlockedItem(const GameItemId& gameItemId) const = 0;
    virtual int AvailableItems(const GameItemId& gameItemId) const = 0;
    virtual int GetItemPointWorth(const GameItemId& gameItemId) const = 0;  // of one copy
};

struct ICollectableItemsInventoryCommandHandler {
    virtual ~ICollectableItemsInventoryCommandHandler() = default;
    virtual void SetAmount(const GameItemAmount& gameItemAmount) = 0;
};
