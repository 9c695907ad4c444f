// One thing of a collection.
#pragma once
#include "economy/grants/GameItemId.h"

struct ICollectableItem {
    virtual ~ICollectableItem() = default;
    virtual const GameItemId& GetGameItemId() const = 0;
    virtual bool Collected() const = 0;  // the player has at least one
};
