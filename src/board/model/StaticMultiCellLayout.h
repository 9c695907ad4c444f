// Pieces that cover several cells in a fixed shape.
#pragma once
#include "ICellOccupancy.h"
#include "board/definitions/PieceComponent.h"

#include <algorithm>
#include <vector>

class StaticMultiCellState final : public StateBase<StaticMultiCellState>, public ICellOccupancy {
public:
    void Members(MemberList& m) override { m("coords", coords_); }

    // If the shape doesn't fit, the piece is in no cell afterwards. Throws if another piece is in
    // the way; this one then stays where it was.
    void SetPrimaryCell(Cell* cell) override;
    Cell* GetPrimaryCell() const override { return cells_.empty() ? nullptr : cells_.front(); }
    std::span<const Coord> IterateCoords() const override { return coords_; }
    Coord CalculateSize() const override;

    void SetCoords(std::vector<Coord> coords) { coords_ = std::move(coords); }
    bool IsOccupyingCell(const Cell& cell) const;
    Vector2 CalculateCentroid() const;

private:
    std::vector<Cell*> CellsFrom(Coord at) const;

    std::vector<Coord> coords_;  // relative to the primary cell
    std::vector<Cell*> cells_;   // in the order of the coords
};

struct StaticMultiCellLayout final : ComponentWithState<StaticMultiCellState> {
    std::vector<Coord> coords;

    void Members(MemberList& m) override { m("coords", coords); }

    // Puts the primary cell first, as GetPrimaryCell expects.
    void OnMembersRead() override {
        std::ranges::stable_partition(coords, [](Coord at) { return at == Coord::Zero; });
    }

protected:
    void SetInitialState(StaticMultiCellState& state) const override { state.SetCoords(coords); }
};
