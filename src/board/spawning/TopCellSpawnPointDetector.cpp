/*
 * Decides for a single cell, from what is above it in its column, whether new pieces may enter
 * there. It keeps no results, so each call looks at the current cells.
 */
#include "TopCellSpawnPointDetector.h"

#include "IUnlockableAreas.h"
#include "board/level/Traits.h"
#include "board/systems/IGameBoard.h"

TopCellSpawnPointDetector::TopCellSpawnPointDetector(IGameBoard& gameBoard)
    : cells_(gameBoard.Cells()), unlockableAreas_(gameBoard.GetSystem<IUnlockableAreas>()) {}

bool TopCellSpawnPointDetector::CanCellBeSpawnPoint(
    const Cell& cell, const SpawningConfiguration& configuration) const {
    const Coord above = cell.coord + Coord::Up;
    if (configuration.spawners.empty() ||
        cell.Traits().HasImplementation<ICellTraitBlockSpawning>() ||
        (unlockableAreas_ && unlockableAreas_->IsLocationDisabled(above)) ||
        cells_.HasCell(above, CellsFilter::OnlyEnabledCells))
        return false;
    // The cell right above is already ruled out, so a cell found here lies beyond a gap. If pieces
    // can drop out of it, they supply this cell and no spawn point is needed.
    const Cell* const next = cells_.FindNextCell(cell, Coord::Up, CellsFilter::OnlyEnabledCells);
    return !next || next->Traits().Has<CellTraitBlockDownwardsGravity>();
}
