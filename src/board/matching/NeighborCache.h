// Which cells touch each other, for searches that ask again and again.
#pragma once
#include "board/model/Cells.h"

class IGameBoard;

// Knows the cells of its filter, and renews itself when cells are opened or closed.
class NeighborCache {
public:
    NeighborCache(IGameBoard& gameBoard, CellsFilter filter);
    NeighborCache(const NeighborCache&) = delete;

    void Rebuild();

    const NeighborCells& GetNeighbors(const Cell* cell) const {  // none of one that it doesn't know
        return cell && Knows(cell->coord) ? neighbors_[IndexOf(cell->coord)] : none_;
    }

private:
    bool Knows(Coord at) const { return at.x < columns_ && IndexOf(at) < neighbors_.size(); }
    std::size_t IndexOf(Coord at) const { return std::size_t(at.x + at.y * columns_); }

    const Cells& cells_;
    const CellsFilter filter_;
    int columns_ = 0;  // of the grid as it was
    std::vector<NeighborCells> neighbors_;
    NeighborCells none_;
    Connection enabledCellsChanged_, boardLoaded_;
};
