// Where the copies lie that are an outline, in their order.
#pragma once
#include "foundation/values/vector.h"

#include <array>
#include <cmath>

constexpr std::array<Vector2, 8> StrokeOffsets(Vector2 stroke) {
    const auto [x, y] = stroke;
    return {{{x, -y}, {-x, -y}, {x, y}, {-x, y}, {-x, 0}, {x, 0}, {0, -y}, {0, y}}};
}

// On a ring: what is round stays round.
inline std::array<Vector2, 16> RoundStrokeOffsets(Vector2 stroke) {
    std::array<Vector2, 16> all;
    for (std::size_t i = 0; i < all.size(); ++i) {
        const float angle = float(i) / float(all.size()) * 6.2831855f;
        all[i] = Vector2{sinf(angle), cosf(angle)} * stroke;
    }
    return all;
}
