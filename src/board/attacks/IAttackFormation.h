// A component that returns the cells that its power piece hits. Seekers use it to choose a target.
#pragma once
#include "board/model/Coord.h"

struct IAttackFormation {
    virtual ~IAttackFormation() = default;
    // Offsets from the attacked cell, including that cell itself.
    virtual RecycledList<Coord> GetFormation() const = 0;
};
