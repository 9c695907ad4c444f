#include "Cells.h"

#include <algorithm>
#include <climits>
#include <stdexcept>

void FailListChangedDuringWalk() {
    throw std::logic_error(
        "A list was changed in a loop over it: collect the entries first, then change them");
}

// ---------------------------------------------------------------- one cell
void Cell::FailIfOccupied(const Piece& by) const {
    const BoardLayer layer = by.Definition().boardLayer;
    const Piece* const there = GetPiece(layer);
    if (there && there != &by)
        throw std::logic_error("Attaching piece " + by.Definition().id + " at layer " +
                               std::to_string(int(layer)) + ":" + coord.ToString() +
                               " already occupied by " + there->Definition().id);
}

void Cell::Attach(Piece& piece) {
    FailIfOccupied(piece);
    pieces_[int(piece.Definition().boardLayer)] = &piece;
}

void Cell::Detach(Piece& piece) {
    Piece*& place = pieces_[int(piece.Definition().boardLayer)];
    if (place == &piece) place = nullptr;
}

Piece* Cell::GetTopPiece() const {
    for (const BoardLayer layer : layersTopToBottom)
        if (Piece* const piece = GetPiece(layer)) return piece;
    return nullptr;
}

bool Cell::HasPieceAboveLayer(BoardLayer layer) const {
    return std::any_of(pieces_ + int(layer) + 1, std::end(pieces_), std::identity());
}

bool Cell::IsDisabled() const { return cells_.IsCellDisabled(this); }

Cell* Cell::GetNeighbor(Coord offset, CellsFilter filter) const {
    return cells_.Get(coord + offset, filter);
}

NeighborCells Cell::GetNeighbors(CellsFilter filter) const {
    return cells_.GetNeighbors(coord, filter);
}

// ---------------------------------------------------------------- the grid
void Cells::Resize(int columns, int rows) {
    if (std::min(columns, rows) < 0 || std::max(columns, rows) > maxSideLength)
        throw std::out_of_range("A board of " + std::to_string(columns) + " by " +
                                std::to_string(rows) + " cells: each side must be from 0 to " +
                                std::to_string(maxSideLength));
    const std::vector<Cell*> old = std::exchange(lookup_, {});
    ++changes_;
    columns_ = columns;
    rows_ = rows;
    lookup_.resize(std::size_t(columns) * std::size_t(rows));
    for (Cell* const cell : old)
        if (cell && IsInBounds(cell->coord) && !IsLocationDisabled(cell->coord))
            lookup_[IndexOf(cell->coord)] = cell;
}

Cell* Cells::CreateCell(Coord at) {
    if (!IsInBounds(at)) return nullptr;
    return lookup_[IndexOf(at)] = &store_.emplace_back(*this, at);
}

NeighborCells Cells::GetNeighbors(Coord at, CellsFilter filter) const {
    NeighborCells found;
    for (const Coord side : {Coord::Left, Coord::Up, Coord::Right, Coord::Down})
        if (Cell* const cell = Get(at + side, filter)) found.cells[found.count++] = cell;
    return found;
}

Cell* Cells::FindNextCell(const Cell& origin, Coord direction, CellsFilter filter) const {
    for (Coord at = origin.coord + direction; IsInBounds(at); at = at + direction)
        if (GetAll(at)) return Get(at, filter);
    return nullptr;
}

RecycledList<Coord> Cells::IterateLocations(CellsFilter filter) const {
    RecycledList<Coord> locations;
    for (int x = 0; x < columns_; ++x)
        for (int y = 0; y < rows_; ++y)
            if (filter == CellsFilter::AllCells || !IsLocationDisabled({x, y}))
                locations.push_back({x, y});
    return locations;
}

bool Cells::IsDisabledByPredicate(const Cell* cell) const {
    return std::ranges::any_of(predicates_, [&](auto* one) { return one->IsCellDisabled(cell); });
}

bool Cells::IsLocationDisabled(Coord at) const {
    return std::ranges::any_of(predicates_, [&](auto* one) { return one->IsLocationDisabled(at); });
}

void Cells::RegisterDisabledCellPredicate(const IDisabledCellPredicate& predicate) {
    predicates_.push_back(&predicate);
}

// ---------------------------------------------------------------- measures
static std::pair<Coord, Coord> FindCorners(const Cells& cells) {
    Coord min{INT_MAX, INT_MAX}, max;
    for (const Cell& cell : cells.Iterate(CellsFilter::AllCells)) {
        min = {std::min(min.x, cell.coord.x), std::min(min.y, cell.coord.y)};
        max = {std::max(max.x, cell.coord.x), std::max(max.y, cell.coord.y)};
    }
    return {min, max};
}

Vector2 GetCellBounds(const Cells& cells) {
    const auto [min, max] = FindCorners(cells);
    return max - min + Coord{1, 1};
}

Vector2 GetBoardCentre(const Cells& cells) {
    const auto [min, max] = FindCorners(cells);
    return Vector2(max) + (Vector2(min) - Vector2(max)) / 2;
}
