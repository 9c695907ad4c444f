// Boards that scroll: their pieces move on row by row, and new rows wait outside the visible part.
#pragma once
#include "foundation/values/vector.h"

class Cell;

struct IVisibleCellsFilter {
    virtual ~IVisibleCellsFilter() = default;
    virtual bool IsCellVisible(const Cell& cell) const = 0;
};

struct IScrollingBoardSystem {
    virtual ~IScrollingBoardSystem() = default;
    virtual Vector2 ScrollAreaCentre() const = 0;
};
