// Lets power pieces hit the carpet that they lie on. Boards may have none.
#pragma once

class Cell;
struct Coord;

struct ICarpetAttackSystem {
    virtual ~ICarpetAttackSystem() = default;
    virtual void TryHitCell(const Cell* cell) = 0;  // nothing without a cell
    virtual void TryHitCoord(Coord at) = 0;
};
