// Where the eight copies lie that are an outline, in their order.
#pragma once
#include "foundation/values/vector.h"

#include <array>

constexpr std::array<Vector2, 8> StrokeOffsets(Vector2 stroke) {
    const auto [x, y] = stroke;
    return {{{x, -y}, {-x, -y}, {x, y}, {-x, y}, {-x, 0}, {x, 0}, {0, -y}, {0, y}}};
}
