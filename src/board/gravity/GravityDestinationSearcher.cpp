/*
 * Finds the cell into which a piece can fall next. TryFindDestination asks the modifiers first,
 * then looks straight down, then to both sides. AreCellsBelowTaken is a quicker test that rules
 * out most resting pieces beforehand, and TryFindNextCells follows the links between cells
 * regardless of the pieces in them, which gives the sorter its paths. The searcher's own changing
 * state is the side that each cell tries first.
 */
#include "GravityDestinationSearcher.h"

#include "Gravity.h"
#include "GravityUtility.h"
#include "TimedCellGravityBlocks.h"
#include "board/level/Traits.h"

#include <algorithm>

GravityDestinationSearcher::GravityDestinationSearcher(
    const Cells& cells, const TimedCellGravityBlocks& timedBlocks,
    const Modifiers& gravityModifiers, const IGravityCellsFilter& cellsFilter,
    const IDiagonalGravityRules& diagonalGravityRules)
    : cells_(cells),
      timedBlocks_(timedBlocks),
      gravityModifiers_(gravityModifiers),
      cellsFilter_(cellsFilter),
      diagonalGravityRules_(diagonalGravityRules),
      lastDiagonalDirections_(cells) {}

bool GravityDestinationSearcher::TryFindDestination(Piece& piece, Coord& target,
                                                    bool allowSideways) {
    if (TryModifiers(piece, target)) return true;
    const Cell* const found = FindCellToFallInto(piece, allowSideways);
    if (!found) return false;
    // The target is set even if a timed block makes the result false. The fall detector relies on
    // this to tell a piece that must wait from one that has nowhere to go. Destinations from
    // modifiers don't pass this check.
    target = found->coord;
    return !timedBlocks_.IsCellGravityBlocked(target);
}

bool GravityDestinationSearcher::AreCellsBelowTaken(const Cell& cell) const {
    const auto isTaken = [&](Coord side) {
        const Cell* const below = cells_.GetAll(cell.coord + side + Coord::Down);
        // A missing cell straight below counts as free above the bottom row, since pieces fall
        // across holes, and as taken at y 0. To the sides, a missing cell always counts as taken,
        // so a piece at the left edge depends only on the other two.
        return below ? below->HasPieceInMainLayer() : side != Coord::Zero || cell.coord.y == 0;
    };
    const auto leadsElsewhere = [&](const IGravityModifier* modifier) {
        // Any list from a modifier, even an empty one, makes the quick test fail, so the full
        // search decides.
        return modifier->TryFindNextCells(cell) != nullptr;
    };
    return isTaken(Coord::Zero) && isTaken(Coord::Left) && isTaken(Coord::Right) &&
           std::ranges::none_of(gravityModifiers_, leadsElsewhere);
}

bool GravityDestinationSearcher::TryModifiers(Piece& piece, Coord& target) const {
    if (gravityModifiers_.empty()) return false;
    const auto* const fall = piece.Busyness().Get<GravityBusyState>();
    const bool willStop = fall && fall->forceStopAtNextCoord;
    return std::ranges::any_of(gravityModifiers_, [&](IGravityModifier* modifier) {
        // A piece about to stop must not be moved by a modifier yet, so this only asks whether a
        // next cell has room. The target is left unchanged in that case, even if the result is
        // true.
        return willStop ? HasNextCell(*modifier, piece.Cell())
                        : modifier->TryFindDestination(piece, target);
    });
}

bool GravityDestinationSearcher::HasNextCell(const IGravityModifier& modifier,
                                             const Cell* from) const {
    const auto* const next = from ? modifier.TryFindNextCells(*from) : nullptr;
    return next && std::ranges::any_of(*next, [this](const Cell* cell) {
               return GravityUtility::CanFallIntoCell(cell, cellsFilter_);
           });
}

const Cell* GravityDestinationSearcher::FindCellToFallInto(const Piece& piece, bool allowSideways) {
    const Cell* const from = piece.Cell();
    if (!from) return nullptr;
    if (const Cell* const below = TryFallDown(*from)) return below;
    // If the piece below is falling, its cell may soon be free, so this piece waits for it instead
    // of sliding.
    if (!allowSideways || IsPieceBelowFalling(*from)) return nullptr;
    const bool leftFirst = lastDiagonalDirections_.Get(from->coord);
    for (const bool left : {leftFirst, !leftFirst}) {
        const Cell* const found = TryFallDiagonally(*from, left);
        if (!found || cells_.IsCellDisabled(found)) continue;
        // Flips the side that was tried first, not the side that was taken. If left came first but
        // only right was free, right comes first next time, and the time after that it's left
        // again.
        lastDiagonalDirections_.Set(from->coord, !leftFirst);
        return found;
    }
    return nullptr;
}

// Pieces fall across holes in the grid, unless the cell on the other side is closed.
const Cell* GravityDestinationSearcher::TryFallDown(const Cell& from) const {
    if (from.Traits().Has<CellTraitBlockDownwardsGravity>()) return nullptr;
    const Cell* below = cells_.GetAll(from.coord + Coord::Down);
    if (!below) below = cells_.FindNextCell(from, Coord::Down, CellsFilter::OnlyEnabledCells);
    return GravityUtility::CanFallIntoCell(below, cellsFilter_) ? below : nullptr;
}

const Cell* GravityDestinationSearcher::TryFallDiagonally(const Cell& from, bool left) const {
    const Coord side = left ? Coord::Left : Coord::Right;
    const Cell* const target = cells_.GetAll(from.coord + side + Coord::Down);
    return diagonalGravityRules_.CanFallDiagonallyIntoCell(target, from) ? target : nullptr;
}

bool GravityDestinationSearcher::IsPieceBelowFalling(const Cell& cell) const {
    const Cell* const below = cells_.GetAll(cell.coord + Coord::Down);
    const Piece* const piece = below ? below->GetPiece() : nullptr;
    return piece && piece->Busyness().Get<GravityBusyState>() &&
           cellsFilter_.CanCellBeUsedForGravity(below);
}

std::vector<Cell*> GravityDestinationSearcher::TryFindNextCells(const Cell& from) const {
    // The first modifier that returns a list replaces the normal way down, even if its list is
    // empty.
    for (const IGravityModifier* const modifier : gravityModifiers_)
        if (const auto* const next = modifier->TryFindNextCells(from)) return *next;
    Cell* const below = cells_.GetAll(from.coord + Coord::Down);
    // Unlike TryFallDown, this doesn't look across holes, and it leaves out diagonal slides. Paths
    // for the sorter therefore follow only direct steps down and the links of modifiers.
    if (from.Traits().Has<CellTraitBlockDownwardsGravity>() ||
        !cellsFilter_.CanCellBeUsedForGravity(below))
        return {};
    return {below};
}
