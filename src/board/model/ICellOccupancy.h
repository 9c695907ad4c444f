// Which cells a piece occupies. Setting the primary cell is the only way to place or remove it.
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
    virtual std::span<const Coord> IterateCoords() const = 0;  // relative to the primary cell
    virtual Coord CalculateSize() const = 0;

    Event<> PrimaryCellChanged;  // raised even if the cell stays the same
};

// The occupancy of all pieces that don't have one of their own.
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
