/*
 * Looks up the neighbours of each cell that passes the filter, again whenever cells open or close
 * or a board is loaded.
 */
#include "NeighborCache.h"

#include "board/systems/IGameBoard.h"

NeighborCache::NeighborCache(IGameBoard& gameBoard, CellsFilter filter)
    : cells_(gameBoard.Cells()),
      filter_(filter),
      enabledCellsChanged_(gameBoard.Cells().EnabledCellsChanged.Connect([this] { Rebuild(); })),
      boardLoaded_(gameBoard.OnBoardLoaded.Connect([this](IGameBoard&) { Rebuild(); })) {
    Rebuild();
}

void NeighborCache::Rebuild() {
    // Starting from a new table drops the entries of closed cells.
    neighbors_ = PerCell<NeighborCells>(cells_);
    for (const Cell& cell : cells_.Iterate(filter_))
        neighbors_.Set(cell.coord, cell.GetNeighbors(filter_));
}
