#include "Directions.h"

#include <algorithm>
#include <cmath>

Vector2 Normalised(Vector2 way) {
    const float length = Length(way);
    return length > 1e-5f ? way / length : Vector2{};
}

float SignedAngle(Vector2 from, Vector2 to) {
    const float lengths = sqrtf(Dot(from, from) * Dot(to, to));
    if (lengths < 1e-15f) return 0;
    // acosf gives different results in different versions of the system's math library.
    const double cosine = std::clamp(Dot(from, to) / lengths, -1.f, 1.f);
    const float angle = float(std::acos(cosine)) * 57.29578f;
    return from.x * to.y - from.y * to.x < 0 ? -angle : angle;
}

Coord NearestCell(Vector2 place) {
    return {int(std::nearbyint(place.x)), int(std::nearbyint(place.y))};
}
