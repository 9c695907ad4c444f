// Functions for points on a grid, in addition to those of Coord.
#pragma once
#include "board/model/Coord.h"

#include <algorithm>

constexpr Coord Min(Coord a, Coord b) { return {std::min(a.x, b.x), std::min(a.y, b.y)}; }
constexpr Coord Max(Coord a, Coord b) { return {std::max(a.x, b.x), std::max(a.y, b.y)}; }
constexpr Coord Rotate(Coord a) { return {a.y, -a.x}; }  // a quarter turn clockwise

// Next to or above each other, but not diagonal.
constexpr bool AreAdjacent(Coord a, Coord b) {
    const Coord way = a - b;
    return way.x * way.x + way.y * way.y == 1;
}
