// Disables a single cell, like those of a locked area.
#pragma once
#include "board/model/Cells.h"

struct ClosedCell final : IDisabledCellPredicate {
    explicit ClosedCell(Coord at) : at(at) {}
    bool IsCellDisabled(const Cell* cell) const override { return cell && cell->coord == at; }
    bool IsLocationDisabled(Coord location) const override { return location == at; }
    Coord at;
};
