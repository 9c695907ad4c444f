// Small numeric helpers for widgets: texture coordinates, pixels, colours, angles, springs, bounds.
// Halves are rounded to the nearest even number.
#pragma once
#include "foundation/values/colour.h"
#include "foundation/values/quaternion.h"
#include "foundation/values/rect.h"

#include <cstdint>
#include <string>

class Node;

// A widget's area, for the functions that calculate bounds.
struct IWidgetArea {
    virtual ~IWidgetArea() = default;
    virtual Vector2 Size() const = 0;
    virtual Vector2 PivotOffset() const = 0;
};

struct Bounds {
    Vector3 low, high;
    Vector3 Centre() const { return (low + high) / 2; }
    bool operator==(const Bounds&) const = default;
};

struct UIMath {
    static float Lerp(float from, float to, float factor) {
        return (1 - factor) * from + to * factor;
    }
    static int ClampIndex(int val, int max) { return val < 0 ? 0 : val < max ? val : max - 1; }
    static int RepeatIndex(int val, int max);
    static float WrapAngle(float angle);  // to -180 … 180 degrees
    static float Wrap01(float val);
    static float RotateTowards(float from, float to, float maxAngle);

    static int HexToDecimal(char ch);  // 15 if it isn't a hex digit
    static char DecimalToHexChar(int num);
    static std::string DecimalToHex(std::uint32_t num);  // six digits: the lower 24 bits
    static std::uint32_t ColorToInt(const Colour& c);    // red in the top byte
    static Colour IntToColor(std::uint32_t val);
    static std::string IntToBinary(std::uint32_t val, int bits);  // in groups of eight

    // Pixels are counted from the upper left corner, texture coordinates from the lower left one.
    static Rect ConvertToTexCoords(const Rect& rect, int width, int height);
    enum class Snap : bool { No, Yes };
    static Rect ConvertToPixels(const Rect& rect, int width, int height, Snap snap);
    static Rect MakePixelPerfect(const Rect& rect);
    static Rect MakePixelPerfect(const Rect& rect, int width, int height);

    // How far to move a rectangle so that it's inside an area, or covers it if it's larger.
    static Vector2 ConstrainRect(Vector2 minRect, Vector2 maxRect, Vector2 minArea,
                                 Vector2 maxArea);

    // Bounds of all active widgets on and below a node, in world coordinates or in those of root.
    static Bounds CalculateAbsoluteWidgetBounds(const Node& node);
    static Bounds CalculateRelativeWidgetBounds(const Node& root, const Node& child);
    static Bounds CalculateRelativeWidgetBounds(const Node& node) {
        return CalculateRelativeWidgetBounds(node, node);
    }

    // Springs move in steps of a millisecond, so that they look the same at any frame rate.
    static float SpringLerp(float strength, float deltaTime);  // how much of the way is covered
    static float SpringLerp(float from, float to, float strength, float deltaTime);
    static Vector2 SpringLerp(Vector2 from, Vector2 to, float strength, float deltaTime);
    static Vector3 SpringLerp(Vector3 from, Vector3 to, float strength, float deltaTime);
    static Quaternion SpringLerp(const Quaternion& from, const Quaternion& to, float strength,
                                 float deltaTime);
    static Vector2 SpringDampen(Vector2& velocity, float strength,
                                float deltaTime);  // returns this frame's movement
    static Vector3 SpringDampen(Vector3& velocity, float strength, float deltaTime);
};
