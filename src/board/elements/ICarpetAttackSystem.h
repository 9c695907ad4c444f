// Lets power pieces hit the carpet under them.
#pragma once

class Cell;
struct Coord;

struct ICarpetAttackSystem {
    virtual ~ICarpetAttackSystem() = default;
    virtual void TryHitCell(const Cell* cell) = 0;  // ignores null
    virtual void TryHitCoord(Coord at) = 0;
};
