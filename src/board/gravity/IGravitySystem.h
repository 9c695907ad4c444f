// What others ask of gravity, and how they change its ways.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"

#include <memory>
#include <vector>

class Cell;
class GravityFallLogic;
class Piece;

// Says which cells take part. Once one is registered, only such filters decide, disabled cells or
// not. Its answers may change at any time.
struct IGravityCellsFilter {
    virtual ~IGravityCellsFilter() = default;
    virtual bool CanCellBeUsedForGravity(const Cell* cell) const = 0;
};

// Leads pieces elsewhere than down, as portals do.
struct IGravityModifier {
    virtual ~IGravityModifier() = default;
    virtual bool TryFindDestination(Piece& piece, Coord& destination) = 0;  // may act on the answer

    // Where gravity leads from a cell; null when it has nothing to say, whatever lies there.
    // Changes nothing.
    virtual const std::vector<Cell*>* TryFindNextCells(const Cell& from) const = 0;
};

struct IDiagonalGravityRules {
    virtual ~IDiagonalGravityRules() = default;
    virtual bool CanFallDiagonallyIntoCell(const Cell* target, const Cell& fallingFrom) const = 0;
};

// A component whose piece decides about slides into a cell below it.
struct IDiagonalGravityBlocker {
    virtual ~IDiagonalGravityBlocker() = default;
    virtual bool ShouldBlockDiagonalGravity(const Cell& target, const Piece& piece,
                                            const Cell& fallingFrom) const = 0;
};

struct IGravitySystem {
    virtual ~IGravitySystem() = default;

    virtual bool AnyFalling() const = 0;
    virtual const IGravityCellsFilter& GravityCellsFilter() const = 0;  // all filters as one
    virtual void RegisterGravityCellsFilter(const IGravityCellsFilter& filter) = 0;
    virtual ::GravityFallLogic* GravityFallLogic() = 0;  // none without gravity
    virtual void BlockCellForSeconds(Coord at, float seconds) = 0;
    virtual bool IsCellOccupiedByFall(const Cell* cell) const = 0;
    virtual bool IsCellGravityBlocked(const Cell* cell) const = 0;
    virtual void AddGravityModifier(IGravityModifier& modifier) = 0;

    Event<Piece&> PieceLanded;
};
