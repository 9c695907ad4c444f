// Whether the board has settled: nothing falls, runs, appears or goes for long enough to judge it.
#pragma once
#include "foundation/events/event.h"

struct IBoardStability {
    virtual ~IBoardStability() = default;
    virtual bool IsBoardStable() const = 0;

    Event<> BoardBecameUnstable;  // in every tick in which something disturbs it
};
