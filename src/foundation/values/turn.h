// A turn in space, as a unit quaternion. The world is left-handed: y up, heading 0 looks along +z.
#pragma once
#include "vector.h"

struct Turn {
    float x = 0, y = 0, z = 0, w = 1;

    // Degrees, applied about z, then x, then y.
    static Turn FromAngles(Vector3 degrees);
    Vector3 Angles() const;
    // Looks along it, with its up as far up as it gets.
    static Turn Towards(Vector3 direction);

    Turn Inverse() const { return {-x, -y, -z, w}; }
    Vector3 operator()(Vector3 v) const;
    bool operator==(const Turn&) const = default;

    // First b, then a.
    friend Turn operator*(const Turn& a, const Turn& b);
};

// 1: the same, whatever their signs say; otherwise the cosine of half the angle between them.
float Alike(const Turn& a, const Turn& b);

// The short way round; t is limited to 0 … 1.
Turn Slerp(const Turn& a, const Turn& b, float t);

// People write three angles, "0 90 0"; programs the four exact numbers.
std::string ToText(const Turn& turn);
bool FromText(std::string_view text, Turn& turn);
