// One thing of a collection.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/events/event.h"

struct ICollectableItem {
    virtual ~ICollectableItem() = default;

    Event<const ICollectableItem&> ItemUnlocked;  // the first copy has arrived

    virtual bool Collected() const = 0;  // the player has at least one
    virtual int Amount() const = 0;      // copies that are free to use
    virtual const GameItemId& GetGameItemId() const = 0;
};
