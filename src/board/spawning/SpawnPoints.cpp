/*
 * Rebuilds the list and the grid of spawn points together, asking the detector about each enabled
 * cell.
 */
#include "SpawnPoints.h"

void SpawnPoints::Rebuild(const SpawningConfiguration& configuration,
                          const ISpawnPointDetector& detector) {
    spawnerCells_.clear();
    // A new grid drops the marks of cells that no longer qualify.
    spawnerLocations_ = PerCell<bool>(cells_);
    for (Cell& cell : cells_.Iterate(CellsFilter::OnlyEnabledCells)) {
        if (!detector.CanCellBeSpawnPoint(cell, configuration)) continue;
        spawnerCells_.push_back(&cell);
        spawnerLocations_.Set(cell.coord, true);
    }
}
