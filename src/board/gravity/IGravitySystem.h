// Gravity as other systems use it, and the interfaces with which they can change it.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"

#include <memory>
#include <vector>

class Cell;
class GravityFallLogic;
class Piece;

// Decides which cells take part in gravity. If there is at least one filter, only the filters
// decide, even about disabled cells. The answers may change at any time.
struct IGravityCellsFilter {
    virtual ~IGravityCellsFilter() = default;
    virtual bool CanCellBeUsedForGravity(const Cell* cell) const = 0;
};

// Sends falling pieces somewhere other than straight down, as portals do.
struct IGravityModifier {
    virtual ~IGravityModifier() = default;
    // May already act during this call: portals send the piece off right away.
    virtual bool TryFindDestination(Piece& piece, Coord& destination) = 0;

    // The cells to which gravity leads from this one, even if they're taken. Null if this modifier
    // doesn't affect the cell. Changes nothing.
    virtual const std::vector<Cell*>* TryFindNextCells(const Cell& from) const = 0;
};

struct IDiagonalGravityRules {
    virtual ~IDiagonalGravityRules() = default;
    virtual bool CanFallDiagonallyIntoCell(const Cell* target, const Cell& fallingFrom) const = 0;
};

// A component that can keep pieces from sliding into a cell below its piece.
struct IDiagonalGravityBlocker {
    virtual ~IDiagonalGravityBlocker() = default;
    virtual bool ShouldBlockDiagonalGravity(const Cell& target, const Piece& piece,
                                            const Cell& fallingFrom) const = 0;
};

struct IGravitySystem {
    virtual ~IGravitySystem() = default;

    virtual bool AnyFalling() const = 0;
    virtual const IGravityCellsFilter& GravityCellsFilter() const = 0;  // all filters combined
    virtual void RegisterGravityCellsFilter(const IGravityCellsFilter& filter) = 0;
    // Null without gravity, and before the board starts.
    virtual ::GravityFallLogic* GravityFallLogic() = 0;
    virtual void BlockCellForSeconds(Coord at, float seconds) = 0;
    virtual bool IsCellOccupiedByFall(const Cell* cell) const = 0;
    virtual bool IsCellGravityBlocked(const Cell* cell) const = 0;
    virtual void AddGravityModifier(IGravityModifier& modifier) = 0;

    Event<Piece&> PieceLanded;
};
