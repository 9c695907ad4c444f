// Rotates and moves shapes made of cells.
#pragma once
#include "Coord.h"

#include <span>
#include <vector>

NAMED_ENUM(CoordAngle, Angle0 = 0, Angle90 = 90, Angle180 = 180, Angle270 = 270)

struct CoordTransformation {
    int x0 = 1, x1 = 0, y0 = 0, y1 = 1;

    static const CoordTransformation Rotations[4];  // by 0, 90, 180 and 270 degrees
    static const CoordTransformation& GetFromAngle(CoordAngle angle);

    static constexpr Coord Rotate(Coord at, const CoordTransformation& by) {
        return {at.x * by.x0 + at.y * by.y0, at.x * by.x1 + at.y * by.y1};
    }

    static std::vector<Coord> TranslateList(std::span<const Coord> coords, Coord translation);
    static std::vector<Coord> GetSquare(Coord min, Coord max);  // column by column, both included
};
