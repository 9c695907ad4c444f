// The toolkit treats sizes, positions and colours as equal if nobody can see the difference.
#pragma once
#include "foundation/values/colour.h"
#include "foundation/values/vector.h"

inline constexpr float minSquaredDifference = 1e-10f;

constexpr bool IsSame(Vector2 a, Vector2 b) { return Dot(a - b, a - b) < minSquaredDifference; }
constexpr bool IsZero(Vector2 v) { return IsSame(v, {}); }

constexpr bool IsSame(const Colour& a, const Colour& b) {
    const Colour d{a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a};
    return d.r * d.r + d.g * d.g + d.b * d.b + d.a * d.a < minSquaredDifference;
}
