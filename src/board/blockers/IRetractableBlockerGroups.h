// The retractable blockers of a board, each of them a chain of pieces.
#pragma once
#include "foundation/events/event.h"

class Piece;

struct IRetractableBlockerGroups {
    virtual ~IRetractableBlockerGroups() = default;
    virtual int Count() const = 0;
    virtual int GetTotalHealthLeft() const = 0;  // hits until all are gone

    // Of the main piece in its cell: how many come before it in its blocker; 0 for any other.
    virtual int GetPositionOnGroup(const Piece& piece) const = 0;

    Event<Piece&> OnGroupAdded, OnGroupRemoved;  // with the piece at its root
};
