// Position, rotation and scale in space, as three axes and an origin.
#pragma once
#include "quaternion.h"
#include "vector.h"

struct Matrix {
    Vector3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, origin;

    static Matrix From(Vector3 place, const Quaternion& turn = {}, Vector3 scale = {1, 1, 1}) {
        return {turn({scale.x, 0, 0}), turn({0, scale.y, 0}), turn({0, 0, scale.z}), place};
    }

    constexpr Vector3 Direction(Vector3 v) const { return x * v.x + y * v.y + z * v.z; }
    constexpr Vector3 operator()(Vector3 p) const { return Direction(p) + origin; }

    // For a flat matrix (z is 0), it's right in that plane. All zero if there is no inverse.
    Matrix Inverse() const;
    bool operator==(const Matrix&) const = default;

    // Applies b first, then a.
    friend constexpr Matrix operator*(const Matrix& a, const Matrix& b) {
        return {a.Direction(b.x), a.Direction(b.y), a.Direction(b.z), a(b.origin)};
    }
};
