// Positions in a rectangle.
#pragma once
#include "foundation/records/members.h"

NAMED_ENUM(UIPivot, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)
NAMED_ENUM(Alignment, Left, Center, Right)
NAMED_ENUM(VAlignment, Top, Center, Bottom)

struct UIPivotExtensions {
    static constexpr bool IsKnown(UIPivot pivot) { return int(pivot) >= 0 && int(pivot) <= 8; }
    static constexpr Alignment GetAlignment(UIPivot pivot) {
        return IsKnown(pivot) ? Alignment(int(pivot) % 3) : Alignment::Left;
    }
    static constexpr VAlignment GetVAlignment(UIPivot pivot) {
        return IsKnown(pivot) ? VAlignment(int(pivot) / 3) : VAlignment::Bottom;
    }
};
