// The solids in shape files, and the distances to their surfaces. Everything is in centimetres, and
// the figure's left is +x here.
#pragma once
#include "foundation/values/vector.h"

#include <cmath>
#include <string>
#include <vector>

inline constexpr float metresPerCentimetre = 0.01f;

inline float LengthOf(Vector3 v) { return std::sqrt(Dot(v, v)); }  // here so that it gets inlined
inline Vector3 NormalizedOrUp(Vector3 v) {
    const float length = LengthOf(v);
    return length > 1e-9f ? v / length : Vector3{0, 1, 0};
}

struct Bounds {
    Vector3 low{1e9f, 1e9f, 1e9f}, high{-1e9f, -1e9f, -1e9f};
    void Add(Vector3 middle, Vector3 reach);
    void Add(const Bounds& other);
};

struct Solid {
    enum Kind { Ball, Box, Limb, Turned, Ring };
    Kind kind = Ball;
    int bone = 0;
    bool cuts = false;     // removes what it covers
    float seamWidth = -1;  // width of the soft border to the others; below 0: that of the part
    // Ball and box: middle, radii, and the radius of a box's edges. Limb: places, each with a
    // radius. Turned shape and ring: x and z of the axis, then radii with their heights.
    std::vector<float> numbers;
    float angle = 0;                     // about z, in radians
    float foldCount = 0, foldDepth = 0;  // of turned shapes; deeper towards the bottom
    float top = 0, bottom = 0;
    float flatness = 1, thickness = 1;
    bool isSmooth = false;  // its outline has no corners
    // The thread that is wound around it: its width, and by how many widths each turn rises.
    float strandWidth = 0, strandRise = 0;
    char axis = 'y';        // the solid lies along this axis
    Vector2 heading{0, 1};  // sine and cosine of the direction, for copies around 0 0

    float Distance(Vector3 place) const;
    Bounds GetBounds() const;
    Solid Mirrored() const;

private:
    Vector3 ToOriginal(Vector3 place) const;
    Bounds OriginalBounds() const;
    Vector3 ToLocal(Vector3 p) const;  // of a ball or box: from its middle, without its turn
    float DistanceToLimb(Vector3 p) const;
    float DistanceToOutline(Vector3 p) const;
    float DistanceToStrand(float surface, float x, float y, float z) const;
};

// Solids that blend into each other.
struct Body {
    std::vector<Solid> solids;
    float seamWidth = 2;

    float Distance(Vector3 p) const;
    Bounds GetBounds() const;
    Vector3 Gradient(Vector3 p) const;
    // Moves a point onto the surface, in a few steps that are at most this long.
    Vector3 MoveToSurface(Vector3 p, float step, int steps) const;
};
