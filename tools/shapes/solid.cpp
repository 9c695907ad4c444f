/*
 * Computes signed distances, negative inside, to solids and to the bodies that they melt into.
 * Solid::Distance brings a point into the frame of the solid's numbers and then applies the
 * formula for its kind. Body::Distance combines the results in the order of the list, and Gradient
 * and MoveToSurface work by sampling it. Bounds take the opposite way, from the solid's frame to
 * the body's, so GetBounds and ToOriginal must be changed together.
 */
#include "solid.h"

#include <algorithm>
#include <numbers>

void Bounds::Add(Vector3 middle, Vector3 reach) { Add(Bounds{middle - reach, middle + reach}); }

// Fresh bounds have low above high, so the first box replaces them, and adding empty bounds
// changes nothing.
void Bounds::Add(const Bounds& other) {
    low = {std::min(low.x, other.low.x), std::min(low.y, other.low.y),
           std::min(low.z, other.low.z)};
    high = {std::max(high.x, other.high.x), std::max(high.y, other.high.y),
            std::max(high.z, other.high.z)};
}

// ---------------------------------------------------------------- distances
// The distance to a capsule whose ends have different radii.
static float DistanceToCapsule(Vector3 p, Vector3 a, Vector3 b, float radiusA, float radiusB) {
    const Vector3 axis = b - a, fromA = p - a;
    const float length2 = Dot(axis, axis), wider = radiusA - radiusB;
    // The squared length of the slanted side. Ends 5 apart with radii 4 and 1 give 25 - 9 = 16.
    // The check below also catches ends at the same place, which would lead to a division by 0.
    const float slant2 = length2 - wider * wider;
    if (slant2 <= 0)  // one end lies inside the other
        return std::min(LengthOf(fromA) - radiusA, LengthOf(p - b) - radiusB);
    const float y = Dot(fromA, axis), z = y - length2;
    // Lengths are kept multiplied by length2 to save roots and divisions, so the results are
    // divided by it.
    const Vector3 across = fromA * length2 - axis * y;
    const float x2 = Dot(across, across), y2 = y * y * length2, z2 = z * z * length2;
    const float edge = (wider > 0 ? 1.0f : -1.0f) * wider * wider * x2;
    if ((z > 0 ? 1.0f : -1.0f) * slant2 * z2 > edge) return std::sqrt(x2 + z2) / length2 - radiusB;
    if ((y > 0 ? 1.0f : -1.0f) * slant2 * y2 < edge) return std::sqrt(x2 + y2) / length2 - radiusA;
    return (std::sqrt(x2 * slant2 / length2) + y * wider) / length2 - radiusA;
}

// Converts a place on a copy to the same place on the original, which has the numbers from the
// file.
Vector3 Solid::ToOriginal(Vector3 place) const {
    const auto [s, c] = heading;
    // Undoes the heading first and the axis second, the reverse of GetBounds. For example, a
    // heading of 1 0 takes 1 0 0 back to 0 0 1.
    const Vector3 p{place.x * c - place.z * s, place.y, place.x * s + place.z * c};
    if (axis == 'x') return {p.z, p.x, p.y};
    if (axis == 'z') return {p.y, p.z, p.x};
    return p;
}

Vector3 Solid::ToLocal(Vector3 p) const {
    const Vector3 way = p - Vector3{numbers[0], numbers[1], numbers[2]};
    if (angle == 0) return way;
    const float c = std::cos(angle), s = std::sin(angle);
    return {way.x * c + way.y * s, way.y * c - way.x * s, way.z};
}

float Solid::DistanceToLimb(Vector3 p) const {
    float nearest = 1e9f;
    for (std::size_t i = 0; i + 7 < numbers.size(); i += 4) {
        const float* const n = &numbers[i];
        nearest = std::min(
            nearest, DistanceToCapsule(p, {n[0], n[1], n[2]}, {n[4], n[5], n[6]}, n[3], n[7]));
    }
    return nearest;
}

// The distance to an outline that is turned about its axis. The outline of a ring is a thick line,
// all others are filled.
float Solid::DistanceToOutline(Vector3 p) const {
    const float x = p.x - numbers[0], z = (p.z - numbers[1]) / flatness;
    float radius = std::sqrt(x * x + z * z);
    if (foldCount != 0) {
        // Folds grow from nothing at the top to their full depth at the bottom, where a depth of
        // 0.2 makes a radius of 10 vary from 8 to 12. The small addend avoids dividing by 0 if top
        // and bottom are equal.
        const float down = std::clamp((top - p.y) / (top - bottom + 1e-3f), 0.0f, 1.0f);
        radius /= 1 + foldDepth * down * std::cos(foldCount * std::atan2(x, z));
    }
    const std::size_t corners = numbers.size() / 2 - 1;
    const auto corner = [this](std::size_t i) {
        return Vector2{numbers[2 + 2 * i], numbers[3 + 2 * i]};
    };
    float nearest2 = 1e9f;
    bool inside = false;
    // A ring's line stays open, but a filled outline needs the side from its last corner back to
    // the first.
    for (std::size_t i = 0; i < (kind == Ring ? corners - 1 : corners); ++i) {
        const Vector2 a = corner(i), b = corner((i + 1) % corners), side = b - a;
        const Vector2 way = Vector2{radius, p.y} - a;
        const float share = std::clamp(Dot(way, side) / (Dot(side, side) + 1e-9f), 0.0f, 1.0f);
        const Vector2 rest = way - side * share;
        // A side along the axis lies within the turned shape, so it isn't part of the surface.
        const bool isAxis = kind == Turned && a.x < 0.01f && b.x < 0.01f;
        if (!isAxis) nearest2 = std::min(nearest2, Dot(rest, rest));
        // Each side that crosses this height farther out flips the result, so an odd number means
        // inside. Level sides fail the first test, which keeps side.y from being 0 in the
        // division.
        if ((a.y > p.y) != (b.y > p.y) && radius < a.x + side.x * (p.y - a.y) / side.y)
            inside = !inside;
    }
    const float distance = std::sqrt(nearest2);
    return DistanceToStrand((kind == Turned && inside ? -distance : distance) - thickness, x, p.y,
                            z);
}

// The distance to round strands that lie side by side below a surface at this distance.
float Solid::DistanceToStrand(float surface, float x, float y, float z) const {
    if (strandWidth == 0) return surface;
    const float turns = std::atan2(x, z) / (2 * std::numbers::pi_v<float>);
    const float across = y / strandWidth + strandRise * turns, radius = strandWidth / 2;
    const float aside = (across - std::round(across)) * strandWidth;
    // The strands' middles lie half a width below the surface, so a width of 2 leaves grooves 1
    // deep. The second value fills the core beneath them.
    return std::min(std::hypot(surface + radius, aside), surface + strandWidth) - radius;
}

float Solid::Distance(Vector3 place) const {
    const Vector3 p = ToOriginal(place);
    const float* const n = numbers.data();
    if (kind == Limb) return DistanceToLimb(p);
    if (kind == Turned || kind == Ring) return DistanceToOutline(p);
    const Vector3 way = ToLocal(p);
    if (kind == Ball) {
        const Vector3 share{way.x / n[3], way.y / n[4], way.z / n[5]};
        const float out = LengthOf(share);
        const float slope = LengthOf({share.x / n[3], share.y / n[4], share.z / n[5]});
        // Exact for a sphere: with radius 2 and a point 3 from the middle, 1.5 * 0.5 / 0.75 = 1.
        // At the middle, the slope is 0 and can't be a divisor.
        return slope < 1e-6f ? -std::min({n[3], n[4], n[5]}) : out * (out - 1) / slope;
    }
    const float edge = n[6];
    // Measures to a box that is smaller by the edge radius, which is subtracted at the end to
    // round the edges. For half a side of 5, an edge of 1 and a point at 7, that's 3 - 1 = 2.
    const Vector3 beyond{std::abs(way.x) - n[3] + edge, std::abs(way.y) - n[4] + edge,
                         std::abs(way.z) - n[5] + edge};
    const Vector3 outside{std::max(beyond.x, 0.0f), std::max(beyond.y, 0.0f),
                          std::max(beyond.z, 0.0f)};
    return LengthOf(outside) + std::min(std::max({beyond.x, beyond.y, beyond.z}), 0.0f) - edge;
}

Bounds Solid::OriginalBounds() const {
    Bounds all;
    const float* const n = numbers.data();
    if (kind == Ball || kind == Box) {
        Vector3 reach{n[3], n[4], n[5]};
        // The diagonal is enough for any turn about z: 3 and 4 become 5.
        if (angle != 0) reach.x = reach.y = std::hypot(reach.x, reach.y);
        all.Add({n[0], n[1], n[2]}, reach);
    } else if (kind == Limb) {
        for (std::size_t i = 0; i < numbers.size(); i += 4)
            all.Add({n[i], n[i + 1], n[i + 2]}, Vector3{1, 1, 1} * n[i + 3]);
    } else {
        for (std::size_t i = 2; i < numbers.size(); i += 2) {
            const float reach = n[i] * (1 + foldDepth) + thickness;
            all.Add({n[0], n[i + 1], n[1]}, {reach, thickness, reach * std::max(flatness, 0.1f)});
        }
    }
    return all;
}

Bounds Solid::GetBounds() const {
    auto [low, high] = OriginalBounds();
    const auto lay = [this](Vector3 p) {
        return axis == 'x' ? Vector3{p.y, p.z, p.x} : axis == 'z' ? Vector3{p.z, p.x, p.y} : p;
    };
    low = lay(low), high = lay(high);
    if (heading == Vector2{0, 1}) return {low, high};
    // The distance of the farthest corner from the y axis covers every heading.
    const float reach = std::hypot(std::max(-low.x, high.x), std::max(-low.z, high.z));
    return {{-reach, low.y, -reach}, {reach, high.y, reach}};
}

Solid Solid::Mirrored() const {
    Solid twin = *this;
    twin.angle = -angle;
    twin.heading.x = -heading.x;
    // A limb has an x in every fourth number, other kinds only in the first. The bone stays the
    // same, so ReadSolid sets it.
    for (std::size_t i = 0; i < (kind == Limb ? numbers.size() : 1); i += 4)
        twin.numbers[i] = -numbers[i];
    return twin;
}

// ---------------------------------------------------------------- bodies
float Body::Distance(Vector3 p) const {
    float all = 1e9f;
    // The order counts: a cut only affects the solids before it.
    for (const Solid& solid : solids) {
        // The lower limit prevents a division by 0 when a seam is 0 wide.
        const float width = std::max(solid.seamWidth >= 0 ? solid.seamWidth : seamWidth, 0.01f);
        const float one = solid.cuts ? -solid.Distance(p) : solid.Distance(p);
        // Equal distances melt the most: a width of 2 gives 2 * 2 / 2 / 4 = 0.5. Distances further
        // apart than the width don't melt, so the initial 1e9 leaves no trace.
        const float near = std::max(width - std::abs(all - one), 0.0f);
        const float melted = near * near / width / 4;
        all = solid.cuts ? std::max(all, one) + melted : std::min(all, one) - melted;
    }
    return all;
}

Bounds Body::GetBounds() const {
    Bounds all;
    for (const Solid& solid : solids)
        if (!solid.cuts) all.Add(solid.GetBounds());
    return all;
}

Vector3 Body::Gradient(Vector3 p) const {
    constexpr float e = 0.12f;
    return Vector3{Distance(p + Vector3{e, 0, 0}) - Distance(p - Vector3{e, 0, 0}),
                   Distance(p + Vector3{0, e, 0}) - Distance(p - Vector3{0, e, 0}),
                   Distance(p + Vector3{0, 0, e}) - Distance(p - Vector3{0, 0, e})} /
           (2 * e);
}

Vector3 Body::MoveToSurface(Vector3 p, float step, int steps) const {
    for (int i = 0; i < steps; ++i) {
        const Vector3 slope = Gradient(p);
        // Dividing by the squared slope corrects distances that grow faster or slower than the
        // point moves. The 0.1 limits the way where the slope nearly vanishes.
        const Vector3 way = slope * (-Distance(p) / std::max(Dot(slope, slope), 0.1f));
        p += way * std::min(1.0f, step / std::max(LengthOf(way), 1e-6f));
    }
    return p;
}
