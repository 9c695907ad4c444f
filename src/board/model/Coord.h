// The position of a cell: x grows to the right, y upwards, row 0 is the lowest.
#pragma once
#include "foundation/memory/recycled.h"
#include "foundation/records/members.h"
#include "foundation/values/vector.h"

struct Coord {
    int x = 0, y = 0;

    static const Coord Zero, Up, Down, Left, Right;

    int& operator[](int axis) { return axis ? y : x; }
    int operator[](int axis) const { return axis ? y : x; }
    bool operator==(const Coord&) const = default;

    friend constexpr Coord operator+(Coord a, Coord b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Coord operator-(Coord a, Coord b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Coord operator-(Coord a) { return {-a.x, -a.y}; }
    friend constexpr Coord operator*(Coord a, int f) { return {a.x * f, a.y * f}; }
    constexpr operator Vector2() const { return {float(x), float(y)}; }

    float Magnitude() const;
    std::string ToString() const;  // "[3,5]"

    void Members(MemberList& m) {
        m("x", x);
        m("y", y);
    }
};

inline constexpr Coord Coord::Zero{0, 0}, Coord::Up{0, 1}, Coord::Down{0, -1}, Coord::Left{-1, 0},
    Coord::Right{1, 0};

using NativeCoord = Coord;
