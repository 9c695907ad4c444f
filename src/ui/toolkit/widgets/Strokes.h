// Offsets of the copies that form an outline, in drawing order.
#pragma once
#include "foundation/values/vector.h"

#include <array>
#include <cmath>

constexpr std::array<Vector2, 8> StrokeOffsets(Vector2 stroke) {
    const auto [x, y] = stroke;
    return {{{x, -y}, {-x, -y}, {x, y}, {-x, y}, {-x, 0}, {x, 0}, {0, -y}, {0, y}}};
}

// On a ring, so that round shapes stay round.
inline std::array<Vector2, 16> RoundStrokeOffsets(Vector2 stroke) {
    std::array<Vector2, 16> all;
    for (std::size_t i = 0; i < all.size(); ++i) {
        const float angle = float(i) / float(all.size()) * 6.2831855f;
        all[i] = Vector2{sinf(angle), cosf(angle)} * stroke;
    }
    return all;
}
