// Which cells touch each other, for searches that ask again and again.
#pragma once
#include "board/model/PerCell.h"

class IGameBoard;

// Knows the cells of its filter, and renews itself when cells are opened or closed.
class NeighborCache {
public:
    NeighborCache(IGameBoard& gameBoard, CellsFilter filter);
    NeighborCache(const NeighborCache&) = delete;

    void Rebuild();

    NeighborCells GetNeighbors(const Cell* cell) const {  // none of one that it doesn't know
        return cell ? neighbors_.Get(cell->coord) : NeighborCells();
    }

private:
    const Cells& cells_;
    const CellsFilter filter_;
    PerCell<NeighborCells> neighbors_;
    Connection enabledCellsChanged_, boardLoaded_;
};
