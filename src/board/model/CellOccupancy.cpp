#include "Cells.h"
#include "Pieces.h"
#include "StaticMultiCellLayout.h"
#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"

#include <algorithm>

void SingleCellOccupancy::SetPrimaryCell(Cell* cell) {
    if (cell) cell->FailIfOccupied(piece_);
    if (cell_) cell_->Detach(piece_);
    cell_ = cell;
    if (cell) cell->Attach(piece_);
    PrimaryCellChanged.Raise();
}

void StaticMultiCellState::SetPrimaryCell(Cell* cell) {
    const std::vector<Cell*> next = cell ? CellsFrom(cell->coord) : std::vector<Cell*>();
    for (const Cell* const one : next) one->FailIfOccupied(*Owner());
    for (Cell* const one : cells_) one->Detach(*Owner());
    cells_ = next;
    for (Cell* const one : cells_) one->Attach(*Owner());
    PrimaryCellChanged.Raise();
}

std::vector<Cell*> StaticMultiCellState::CellsFrom(Coord at) const {
    const Cells& grid = Owner()->GameBoard().Cells();
    std::vector<Cell*> found;
    for (const Coord offset : coords_) {
        Cell* const cell = grid.GetAll(at + offset);
        if (!cell) return {};
        found.push_back(cell);
    }
    return found;
}

Coord StaticMultiCellState::CalculateSize() const {
    Coord last;
    for (const Coord offset : coords_)
        last = {std::max(last.x, offset.x), std::max(last.y, offset.y)};
    return last + Coord{1, 1};
}

bool StaticMultiCellState::IsOccupyingCell(const Cell& cell) const {
    return Contains(cells_, &cell);
}

Vector2 StaticMultiCellState::CalculateCentroid() const {
    if (cells_.empty()) return {};
    Vector2 sum;
    for (const Cell* const cell : cells_) sum += cell->coord;
    return sum / float(cells_.size());
}
