// Finds out where a piece can fall from its cell.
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

    // Modifiers may already act during this call, as portals do, unless the piece is about to stop
    // in its cell.
    virtual bool TryFindDestination(Piece& piece, Coord& target, bool allowSideways);

    // True if all cells that a piece could fall into from here are taken. That's the case nearly
    // everywhere, and such a cell needs no closer look. If you let pieces fall somewhere else in
    // TryFindDestination, check that cell here too; otherwise resting pieces never fall there.
    virtual bool AreCellsBelowTaken(const Cell& cell) const;

    // The cells to which gravity leads from this one, even if they're taken.
    std::vector<Cell*> TryFindNextCells(const Cell& from) const;

    void ResetDirections() { lastDiagonalDirections_ = PerCell<bool>(cells_); }

private:
    bool TryModifiers(Piece& piece, Coord& target) const;
    bool HasNextCell(const IGravityModifier& modifier, const Cell* from) const;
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
