// Where a piece may fall from its cell.
#pragma once
#include "IGravitySystem.h"
#include "board/model/PerCell.h"

class TimedCellGravityBlocks;

class GravityDestinationSearcher {
public:
    using Modifiers = std::vector<IGravityModifier*>;

    GravityDestinationSearcher(const Cells& cells, const TimedCellGravityBlocks& timedBlocks,
                               const Modifiers& gravityModifiers,
                               const IGravityCellsFilter& cellsFilter,
                               const IDiagonalGravityRules& diagonalGravityRules);
    virtual ~GravityDestinationSearcher() = default;

    // A modifier may act on the question, as portals do, unless the piece is to stop where it is.
    virtual bool TryFindDestination(Piece& piece, Coord& target, bool allowSideways);

    // Pieces lie wherever one could fall to from here. That is so nearly everywhere, and such a
    // cell needn't be looked at any closer.
    virtual bool IsShutIn(const Cell& cell) const;

    // Where gravity leads from a cell, whatever lies there now.
    std::vector<Cell*> TryFindNextCells(const Cell& from) const;

    void ForgetDirections() { lastDiagonalDirections_ = PerCell<bool>(cells_); }

private:
    bool AskModifiers(Piece& piece, Coord& target) const;
    bool HasWayOn(const IGravityModifier& modifier, const Cell* from) const;
    const Cell* FindCellToFallInto(const Piece& piece, bool allowSideways);
    const Cell* TryFallDown(const Cell& from) const;
    const Cell* TryFallDiagonally(const Cell& from, bool left) const;
    bool IsPieceBelowFalling(const Cell& cell) const;

    const Cells& cells_;
    const TimedCellGravityBlocks& timedBlocks_;
    const Modifiers& gravityModifiers_;
    const IGravityCellsFilter& cellsFilter_;
    const IDiagonalGravityRules& diagonalGravityRules_;
    PerCell<bool> lastDiagonalDirections_;  // whether the next slide out of a cell tries left first
};
