// The retractable blockers on a board. Each of them is a chain of pieces.
#pragma once
#include "foundation/events/event.h"

class Piece;

struct IRetractableBlockerGroups {
    virtual ~IRetractableBlockerGroups() = default;
    virtual int Count() const = 0;
    virtual int GetTotalHealthLeft() const = 0;  // hits needed to remove them all

    // Looks at the main piece in the given piece's cell: how many blocks of its chain come before
    // it, counted from the root. 0 if it isn't part of a chain.
    virtual int GetPositionOnGroup(const Piece& piece) const = 0;

    Event<Piece&> OnGroupAdded, OnGroupRemoved;  // with the piece at the root
};
