// The retractable blockers on a board. Each of them is a chain of pieces.
#pragma once
#include "foundation/events/event.h"

class Piece;

struct IRetractableBlockerGroups {
    virtual ~IRetractableBlockerGroups() = default;
    virtual int Count() const = 0;
    virtual int GetTotalHealthLeft() const = 0;  // hits needed to remove them all

    // Finds the main piece in the given piece's cell, and returns its index in its chain. The root
    // has index 0. Also returns 0 if there is no such piece, or if it isn't part of a chain.
    virtual int GetPositionOnGroup(const Piece& piece) const = 0;

    Event<Piece&> OnGroupAdded, OnGroupRemoved;  // pass the root, or the last piece left
};
