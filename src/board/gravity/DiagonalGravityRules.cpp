/*
 * Decides whether a piece may slide diagonally into an empty cell. The target itself is checked
 * first, then the column above it is searched upwards for the first thing that settles whether the
 * cell could be filled from above. If it could, the slide is refused.
 */
#include "DiagonalGravityRules.h"

#include "Gravity.h"
#include "board/level/Traits.h"
#include "board/model/Cells.h"
#include "board/spawning/ISpawnerSystem.h"

static bool BlocksDiagonalFallsBelow(const Cell& cell) {
    const auto* const trait = cell.Traits().GetImplementation<ICellTraitBlockDiagonalFallsBelow>();
    return trait && !trait->AllowDiagonalFallsUnderThis();
}

static bool CanPiecesFallFrom(const Cell& cell) {
    return !cell.Traits().Has<CellTraitBlockDownwardsGravity>() &&
           !cell.HasComponentInAnyLayer<GravityBlocker>();
}

bool DiagonalGravityRules::CanFallDiagonallyIntoCell(const Cell* target,
                                                     const Cell& fallingFrom) const {
    return target && !target->HasPieceInMainLayer() &&
           CanCellBeUsedForDiagonalFallLogic(*target, fallingFrom);
}

bool DiagonalGravityRules::CanCellBeUsedForDiagonalFallLogic(const Cell& target,
                                                             const Cell& fallingFrom) const {
    if (!cellsFilter_.CanCellBeUsedForGravity(&target) || BlocksDiagonalFallsBelow(target) ||
        spawnerSystem_.IsSpawnPoint(&target))
        return false;
    const auto cellAbove = [this](const Cell& cell) {
        const Cell* const above = cells_.FindNextCell(cell, Coord::Up, CellsFilter::AllCells);
        return cellsFilter_.CanCellBeUsedForGravity(above) ? above : nullptr;
    };
    // The walk ends with a yes where the column ends, at a cell that gravity can't use, or at one
    // that lets nothing fall out, even if a piece with Gravity sits in it. With the target at
    // (3,2) and (3,3) empty, a piece with Gravity at (3,4) refuses the slide.
    for (const Cell* cell = cellAbove(target); cell && CanPiecesFallFrom(*cell);
         cell = cellAbove(*cell)) {
        if (BlocksDiagonalFallsBelow(*cell)) return false;
        if (const Piece* const piece = cell->GetPiece()) {
            if (piece->Has<Gravity>()) return false;
            const auto* const blocker =
                piece->Definition().FindComponentImplementing<IDiagonalGravityBlocker>();
            // A piece that can't fall shields the cells below it, so slides are allowed unless its
            // own component objects.
            return !blocker || !blocker->ShouldBlockDiagonalGravity(target, *piece, fallingFrom);
        }
        if (spawnerSystem_.IsSpawnPoint(cell)) return false;
    }
    return true;
}
