// A component that tells which cells its power piece hits. Seekers choose their target by it.
#pragma once
#include "board/model/Coord.h"

struct IAttackFormation {
    virtual ~IAttackFormation() = default;
    virtual RecycledList<Coord> GetFormation()
        const = 0;  // from the attacked cell, itself included
};
