// Raises an event for each piece or cell that a magic targets.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"

struct MagicAttackEvent {
    int numHits;
    Coord origin;  // of the magic, or of its combo
};

struct IMagicSystem {
    virtual ~IMagicSystem() = default;
    Event<const MagicAttackEvent&> OnMagicAttack;
};
