#include "Coord.h"

#include "CoordTransformation.h"

#include <cmath>
#include <stdexcept>

float Coord::Magnitude() const { return std::sqrt(float(x * x + y * y)); }

std::string Coord::ToString() const {
    return "[" + std::to_string(x) + "," + std::to_string(y) + "]";
}

constexpr CoordTransformation CoordTransformation::Rotations[] = {
    {1, 0, 0, 1}, {0, -1, 1, 0}, {-1, 0, 0, -1}, {0, 1, -1, 0}};

const CoordTransformation& CoordTransformation::GetFromAngle(CoordAngle angle) {
    switch (angle) {
        case CoordAngle::Angle0: return Rotations[0];
        case CoordAngle::Angle90: return Rotations[1];
        case CoordAngle::Angle180: return Rotations[2];
        case CoordAngle::Angle270: return Rotations[3];
    }
    throw std::out_of_range("Shapes can only be turned by 0, 90, 180 or 270 degrees, not by " +
                            std::to_string(int(angle)));
}

std::vector<Coord> CoordTransformation::TranslateList(std::span<const Coord> coords,
                                                      Coord translation) {
    std::vector<Coord> moved;
    moved.reserve(coords.size());
    for (const Coord coord : coords) moved.push_back(coord + translation);
    return moved;
}

std::vector<Coord> CoordTransformation::GetSquare(Coord min, Coord max) {
    std::vector<Coord> square;
    for (int x = min.x; x <= max.x; ++x)
        for (int y = min.y; y <= max.y; ++y) square.push_back({x, y});
    return square;
}
