// A component that tells which cells its power piece hits. Seekers choose their target by it.
#pragma once
#include "board/model/Coord.h"

#include <vector>

struct IAttackFormation {
    virtual ~IAttackFormation() = default;
    virtual std::vector<Coord> GetFormation() const = 0;  // from the attacked cell, itself included
};
