// A component that returns the cells that its power piece hits. Seekers choose their target by it.
#pragma once
#include "board/model/Coord.h"

struct IAttackFormation {
    virtual ~IAttackFormation() = default;
    // Offsets from the attacked cell, which is included.
    virtual RecycledList<Coord> GetFormation() const = 0;
};
