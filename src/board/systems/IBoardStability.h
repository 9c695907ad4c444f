// Whether the board has settled: nothing has fallen, appeared, disappeared or been at work for a
// moment.
#pragma once
#include "foundation/events/event.h"

struct IBoardStability {
    virtual ~IBoardStability() = default;
    virtual bool IsBoardStable() const = 0;

    Event<> BoardBecameUnstable;  // in every tick in which something disturbs it
};
