// A rotation in space, as a unit quaternion. The world is left-handed: y is up, heading 0 is +z.
#pragma once
#include "vector.h"

struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;

    // Degrees, applied about z, then x, then y.
    static Quaternion FromAngles(Vector3 degrees);
    Vector3 Angles() const;
    // Looks in this direction, without tilting to the side.
    static Quaternion Towards(Vector3 direction);

    Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Vector3 operator()(Vector3 v) const;
    bool operator==(const Quaternion&) const = default;

    // Applies b first, then a.
    friend Quaternion operator*(const Quaternion& a, const Quaternion& b);
};

// The cosine of half the angle between them. 1 means the same rotation, whatever their signs.
float Similarity(const Quaternion& a, const Quaternion& b);

// The short way round; t is limited to 0 … 1.
Quaternion Slerp(const Quaternion& a, const Quaternion& b, float t);

// Reads the three angles that people write, "0 90 0", or the four exact numbers that ToText writes.
std::string ToText(const Quaternion& turn);
bool FromText(std::string_view text, Quaternion& turn);
