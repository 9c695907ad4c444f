// Caches which cells are neighbours, because searches look that up all the time.
#pragma once
#include "board/model/PerCell.h"

class IGameBoard;

// Contains the cells that pass its filter. It's rebuilt when cells are opened or closed.
class NeighborCache {
public:
    NeighborCache(IGameBoard& gameBoard, CellsFilter filter);
    NeighborCache(const NeighborCache&) = delete;

    void Rebuild();

    NeighborCells GetNeighbors(const Cell* cell) const {  // empty for cells it doesn't contain
        return cell ? neighbors_.Get(cell->coord) : NeighborCells();
    }

private:
    const Cells& cells_;
    const CellsFilter filter_;
    PerCell<NeighborCells> neighbors_;
    Connection enabledCellsChanged_, boardLoaded_;
};
