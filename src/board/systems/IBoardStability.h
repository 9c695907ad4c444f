// Whether the board has settled. For a moment, nothing may have fallen, appeared, disappeared or
// been at work.
#pragma once
#include "foundation/events/event.h"

struct IBoardStability {
    virtual ~IBoardStability() = default;
    virtual bool IsBoardStable() const = 0;

    Event<> BoardBecameUnstable;  // in every tick in which something disturbs it
};
