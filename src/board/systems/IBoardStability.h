// Whether the board has settled: for a moment, nothing has happened on it, and nothing has been at
// work.
#pragma once
#include "foundation/events/event.h"

struct IBoardStability {
    virtual ~IBoardStability() = default;
    virtual bool IsBoardStable() const = 0;

    Event<> BoardBecameUnstable;  // each time something disturbs it, even if it was unstable before
};
