// How a piece sits in cells. Setting the primary cell is the only way into cells and out of them.
#pragma once
#include "Coord.h"
#include "foundation/events/event.h"

#include <span>

class Cell;
class Piece;

struct ICellOccupancy {
    virtual ~ICellOccupancy() = default;
    virtual void SetPrimaryCell(Cell* cell) = 0;
    virtual Cell* GetPrimaryCell() const = 0;
    virtual std::span<const Coord> IterateCoords() const = 0;  // from the primary cell
    virtual Coord CalculateSize() const = 0;

    Event<> PrimaryCellChanged;  // also when it is set to the cell it has
};

// The occupancy of all pieces that bring none of their own.
class SingleCellOccupancy final : public ICellOccupancy {
public:
    explicit SingleCellOccupancy(Piece& piece) : piece_(piece) {}
    void SetPrimaryCell(Cell* cell) override;
    Cell* GetPrimaryCell() const override { return cell_; }
    std::span<const Coord> IterateCoords() const override { return {&Coord::Zero, 1}; }
    Coord CalculateSize() const override { return {1, 1}; }

private:
    Piece& piece_;
    Cell* cell_ = nullptr;
};
