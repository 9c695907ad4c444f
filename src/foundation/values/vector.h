// Points, directions and sizes.
#pragma once
#include <string>
#include <string_view>

struct Vector2 {
    float x = 0, y = 0;

    float& operator[](int axis) { return axis ? y : x; }
    float operator[](int axis) const { return axis ? y : x; }
    bool operator==(const Vector2&) const = default;

    friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vector2 operator-(Vector2 a) { return {-a.x, -a.y}; }
    friend constexpr Vector2 operator*(Vector2 a, float f) { return {a.x * f, a.y * f}; }
    friend constexpr Vector2 operator*(float f, Vector2 a) { return a * f; }
    friend constexpr Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
    friend constexpr Vector2 operator/(Vector2 a, float f) { return {a.x / f, a.y / f}; }
    Vector2& operator+=(Vector2 b) { return *this = *this + b; }
    Vector2& operator-=(Vector2 b) { return *this = *this - b; }
};

struct Vector3 {
    float x = 0, y = 0, z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vector3(Vector2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    constexpr explicit operator Vector2() const { return {x, y}; }

    bool operator==(const Vector3&) const = default;

    friend constexpr Vector3 operator+(Vector3 a, Vector3 b) {
        return {a.x + b.x, a.y + b.y, a.z + b.z};
    }
    friend constexpr Vector3 operator-(Vector3 a, Vector3 b) {
        return {a.x - b.x, a.y - b.y, a.z - b.z};
    }
    friend constexpr Vector3 operator-(Vector3 a) { return {-a.x, -a.y, -a.z}; }
    friend constexpr Vector3 operator*(Vector3 a, float f) { return {a.x * f, a.y * f, a.z * f}; }
    friend constexpr Vector3 operator*(float f, Vector3 a) { return a * f; }
    friend constexpr Vector3 operator*(Vector3 a, Vector3 b) {
        return {a.x * b.x, a.y * b.y, a.z * b.z};
    }
    friend constexpr Vector3 operator/(Vector3 a, float f) { return {a.x / f, a.y / f, a.z / f}; }
    Vector3& operator+=(Vector3 b) { return *this = *this + b; }
    Vector3& operator-=(Vector3 b) { return *this = *this - b; }
};

constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

float Length(Vector2 v);
float Length(Vector3 v);

constexpr float Aspect(Vector2 size) { return size.y == 0 ? 0 : size.x / size.y; }
Vector2 GetNormal(Vector2 v);         // to its left, length 1; zero for a zero vector
float DirectionToDegrees(Vector2 v);  // 0 (right) to 360, anticlockwise

// From a to b. t isn't limited, so that curves can overshoot.
constexpr float LerpNoClamp(float a, float b, float t) { return a + (b - a) * t; }
constexpr Vector2 LerpNoClamp(Vector2 a, Vector2 b, float t) { return a + (b - a) * t; }
constexpr Vector3 LerpNoClamp(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }

// Interpolates direction and length separately, seen from the origin; t is limited to 0 … 1. Goes
// straight if either end is close to the origin, or if both are in line with it.
Vector3 Slerp(Vector3 a, Vector3 b, float t);

// "1 2" and "1 2 3"; the third one may be left out.
std::string ToText(const Vector2& v);
std::string ToText(const Vector3& v);
bool FromText(std::string_view text, Vector2& v);
bool FromText(std::string_view text, Vector3& v);
