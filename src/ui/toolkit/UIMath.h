// Small numeric helpers of the game's own widgets: texture places, pixels, colours, angles,
// springs, bounds. Rounding to whole numbers takes halves to the even neighbour.
#pragma once
#include "foundation/values/colour.h"
#include "foundation/values/rect.h"
#include "foundation/values/turn.h"

#include <cstdint>
#include <string>

class Node;

// What the bounds helpers need to know of a widget.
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

    static int HexToDecimal(char ch);  // what is no digit counts as F
    static char DecimalToHexChar(int num);
    static std::string DecimalToHex(std::uint32_t num);  // six digits: the lower 24 bits
    static std::uint32_t ColorToInt(const Colour& c);    // red in the top byte
    static Colour IntToColor(std::uint32_t val);
    static std::string IntToBinary(std::uint32_t val, int bits);  // in groups of eight

    // Pixels are counted from the upper left corner, places of a texture from the lower left one.
    static Rect ConvertToTexCoords(const Rect& rect, int width, int height);
    enum class Snap : bool { No, Yes };
    static Rect ConvertToPixels(const Rect& rect, int width, int height, Snap snap);
    static Rect MakePixelPerfect(const Rect& rect);
    static Rect MakePixelPerfect(const Rect& rect, int width, int height);

    // How far a content has to move to lie inside an area, or to cover it where it is larger.
    static Vector2 ConstrainRect(Vector2 minRect, Vector2 maxRect, Vector2 minArea,
                                 Vector2 maxArea);

    // Around every active widget below a node, in the world or in the coordinates of root.
    static Bounds CalculateAbsoluteWidgetBounds(const Node& node);
    static Bounds CalculateRelativeWidgetBounds(const Node& root, const Node& child);
    static Bounds CalculateRelativeWidgetBounds(const Node& node) {
        return CalculateRelativeWidgetBounds(node, node);
    }

    // Springs go in steps of a millisecond, so that they move alike at every frame rate.
    static float SpringLerp(float strength, float deltaTime);  // how much of the way is done
    static float SpringLerp(float from, float to, float strength, float deltaTime);
    static Vector2 SpringLerp(Vector2 from, Vector2 to, float strength, float deltaTime);
    static Vector3 SpringLerp(Vector3 from, Vector3 to, float strength, float deltaTime);
    static Turn SpringLerp(const Turn& from, const Turn& to, float strength, float deltaTime);
    static Vector2 SpringDampen(Vector2& velocity, float strength,
                                float deltaTime);  // the way of this frame
    static Vector3 SpringDampen(Vector3& velocity, float strength, float deltaTime);
};
