// What collections need to know about their items, whatever kind these are.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/events/event.h"

struct CollectableItemsEarnedGameItemData {
    GameItemAmount Amount;  // the number of new copies
    bool WasAlreadyUnlocked = false;
};

struct ICollectableItemsInventoryProvider {
    virtual ~ICollectableItemsInventoryProvider() = default;

    Event<const CollectableItemsEarnedGameItemData&> EarnedGameItem;

    virtual bool HasUnlockedItem(const GameItemId& gameItemId) const = 0;
    virtual int AvailableItems(const GameItemId& gameItemId) const = 0;
    virtual int GetItemPointWorth(const GameItemId& gameItemId) const = 0;  // for each copy
};

struct ICollectableItemsInventoryCommandHandler {
    virtual ~ICollectableItemsInventoryCommandHandler() = default;
    virtual void SetAmount(const GameItemAmount& gameItemAmount) = 0;
};
