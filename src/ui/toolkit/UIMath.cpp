#include "UIMath.h"

#include "engine/node/node.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {
constexpr char digits[] = "0123456789ABCDEF";

float Rounded(float value) { return float(std::nearbyint(double(value))); }

Rect FromEdges(float left, float low, float right, float high) {
    return {left, low, right - left, high - low};
}

int Steps(float deltaTime) { return int(std::nearbyint(double(std::min(deltaTime, 1.0f) * 1000))); }
float StepPart(float strength) { return std::clamp(strength * 0.001f, 0.0f, 1.0f); }

template <class Vector> Vector Dampen(Vector& velocity, float strength, float deltaTime) {
    Vector way;
    for (int steps = Steps(deltaTime); steps > 0; --steps) {
        way += velocity * 0.06f;
        velocity = velocity * (1 - strength * 0.001f);
    }
    return way;
}

// Without any widgets, both corners are at withoutWidgets.
Bounds BoundsOf(const Node& top, const Matrix& toResult, Vector3 withoutWidgets) {
    constexpr float endless = std::numeric_limits<float>::max();
    Bounds bounds{{endless, endless, endless}, {-endless, -endless, -endless}};
    const auto widgets = top.FindAllBelow<IWidgetArea>();
    if (widgets.empty()) return {withoutWidgets, withoutWidgets};
    for (IWidgetArea* const widget : widgets) {
        const Vector2 size = widget->Size(), offset = widget->PivotOffset();
        const Vector2 centre = (offset + Vector2{0.5f, -0.5f}) * size;
        const Matrix place = toResult * dynamic_cast<Component&>(*widget).Owner().WorldMatrix();
        for (const Vector2 side : {Vector2{-1, -1}, {1, -1}, {-1, 1}, {1, 1}}) {
            const Vector3 corner = place(centre + size * side / 2);
            bounds.low = {std::min(bounds.low.x, corner.x), std::min(bounds.low.y, corner.y),
                          std::min(bounds.low.z, corner.z)};
            bounds.high = {std::max(bounds.high.x, corner.x), std::max(bounds.high.y, corner.y),
                           std::max(bounds.high.z, corner.z)};
        }
    }
    return bounds;
}
}  // namespace

int UIMath::RepeatIndex(int val, int max) {
    if (max < 1) return 0;
    const int rest = val % max;
    return rest < 0 ? rest + max : rest;
}

float UIMath::WrapAngle(float angle) {
    if (!std::isfinite(angle) || (angle >= -180 && angle <= 180)) return angle;
    const float rest = fmodf(angle, 360);  // has the sign of the angle
    return rest > 180 ? rest - 360 : rest < -180 ? rest + 360 : rest;
}

float UIMath::Wrap01(float val) { return std::isfinite(val) ? val - floorf(val) : val; }

float UIMath::RotateTowards(float from, float to, float maxAngle) {
    const float difference = WrapAngle(to - from);
    return from + (fabsf(difference) > maxAngle ? copysignf(maxAngle, difference) : difference);
}

int UIMath::HexToDecimal(char ch) {
    if (ch >= '0' && ch <= '9') return ch - '0';
    if (ch >= 'a' && ch <= 'f') return ch - 'a' + 10;
    return ch >= 'A' && ch <= 'F' ? ch - 'A' + 10 : 15;
}

char UIMath::DecimalToHexChar(int num) { return digits[std::clamp(num, 0, 15)]; }

std::string UIMath::DecimalToHex(std::uint32_t num) {
    std::string text;
    for (int shift = 20; shift >= 0; shift -= 4) text += digits[num >> shift & 15];
    return text;
}

std::uint32_t UIMath::ColorToInt(const Colour& c) {
    const auto part = [](float channel) {
        return std::uint32_t(std::int64_t(Rounded(channel * 255)));
    };
    return part(c.r) << 24 | part(c.g) << 16 | part(c.b) << 8 | part(c.a);
}

Colour UIMath::IntToColor(std::uint32_t val) {
    const auto part = [&](int shift) { return float(val >> shift & 255) * 0.003921569f; };
    return {part(24), part(16), part(8), part(0)};
}

std::string UIMath::IntToBinary(std::uint32_t val, int bits) {
    std::string text;
    for (int left = std::min(bits, 32); left > 0; --left) {
        if (left == 8 || left == 16 || left == 24) text += ' ';
        text += val >> (left - 1) & 1 ? '1' : '0';
    }
    return text;
}

Rect UIMath::ConvertToTexCoords(const Rect& rect, int width, int height) {
    if (!width || !height) return rect;
    const float w = float(width), h = float(height);
    return FromEdges(rect.x / w, 1 - (rect.y + rect.height) / h, (rect.x + rect.width) / w,
                     1 - rect.y / h);
}

Rect UIMath::ConvertToPixels(const Rect& rect, int width, int height, Snap snap) {
    const float w = float(width), h = float(height);
    const Rect pixels = FromEdges(rect.x * w, (1 - (rect.y + rect.height)) * h,
                                  (rect.x + rect.width) * w, (1 - rect.y) * h);
    return snap == Snap::Yes ? MakePixelPerfect(pixels) : pixels;
}

Rect UIMath::MakePixelPerfect(const Rect& rect) {
    return FromEdges(Rounded(rect.x), Rounded(rect.y), Rounded(rect.x + rect.width),
                     Rounded(rect.y + rect.height));
}

Rect UIMath::MakePixelPerfect(const Rect& rect, int width, int height) {
    return ConvertToTexCoords(ConvertToPixels(rect, width, height, Snap::Yes), width, height);
}

Vector2 UIMath::ConstrainRect(Vector2 minRect, Vector2 maxRect, Vector2 minArea, Vector2 maxArea) {
    Vector2 offset;
    for (const int axis : {0, 1}) {
        const float wider =
            std::max(0.0f, (maxRect[axis] - minRect[axis]) - (maxArea[axis] - minArea[axis]));
        const float low = minArea[axis] - wider, high = maxArea[axis] + wider;
        if (minRect[axis] < low) offset[axis] += low - minRect[axis];
        if (maxRect[axis] > high) offset[axis] -= maxRect[axis] - high;
    }
    return offset;
}

Bounds UIMath::CalculateAbsoluteWidgetBounds(const Node& node) {
    return BoundsOf(node, {}, node.WorldPosition());
}

Bounds UIMath::CalculateRelativeWidgetBounds(const Node& root, const Node& child) {
    return BoundsOf(child, root.WorldMatrix().Inverse(), {});
}

float UIMath::SpringLerp(float strength, float deltaTime) {
    return SpringLerp(0, 1, strength, deltaTime);
}

float UIMath::SpringLerp(float from, float to, float strength, float deltaTime) {
    for (int steps = Steps(deltaTime); steps > 0; --steps) from += StepPart(strength) * (to - from);
    return from;
}

Vector2 UIMath::SpringLerp(Vector2 from, Vector2 to, float strength, float deltaTime) {
    return LerpNoClamp(from, to, SpringLerp(strength, deltaTime));
}

Vector3 UIMath::SpringLerp(Vector3 from, Vector3 to, float strength, float deltaTime) {
    return LerpNoClamp(from, to, SpringLerp(strength, deltaTime));
}

Quaternion UIMath::SpringLerp(const Quaternion& from, const Quaternion& to, float strength,
                              float deltaTime) {
    return Slerp(from, to, SpringLerp(strength, deltaTime));
}

Vector2 UIMath::SpringDampen(Vector2& velocity, float strength, float deltaTime) {
    return Dampen(velocity, strength, deltaTime);
}

Vector3 UIMath::SpringDampen(Vector3& velocity, float strength, float deltaTime) {
    return Dampen(velocity, strength, deltaTime);
}
