// An item in a collection.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/events/event.h"

struct ICollectableItem {
    virtual ~ICollectableItem() = default;

    Event<const ICollectableItem&> ItemUnlocked;  // the player has received the first copy

    virtual bool Collected() const = 0;  // the player has at least one
    virtual int Amount() const = 0;      // copies that aren't in use
    virtual const GameItemId& GetGameItemId() const = 0;
};
