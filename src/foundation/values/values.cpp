/*
 * Calculates with vectors, rectangles, rotations and matrices, and converts most of them to and
 * from text. Text goes through Joined and ReadNumbers, and each FromText changes its target only
 * when the count of numbers fits. Rotations are built from angles in one fixed order, which Angles
 * undoes and Towards relies on. Rotating a vector assumes a unit quaternion, so Slerp normalizes
 * its result.
 */
#include "matrix.h"
#include "quaternion.h"
#include "rect.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numbers>
#include <span>

float Length(Vector2 v) { return sqrtf(Dot(v, v)); }
float Length(Vector3 v) { return sqrtf(Dot(v, v)); }

Vector3 Slerp(Vector3 a, Vector3 b, float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    const float from = Length(a), to = Length(b);
    // A vector of almost no length has no usable direction.
    if (from < 1e-4f || to < 1e-4f) return LerpNoClamp(a, b, t);
    const float cosine = std::clamp(Dot(a, b) / (from * to), -1.0f, 1.0f);
    // For nearly parallel or opposite vectors, the sine of the angle is close to 0 and can't be
    // divided by.
    if (std::abs(cosine) > 0.9999f) return LerpNoClamp(a, b, t);
    const float angle = acosf(cosine);
    // Direction and length are mixed separately. Halfway from (2, 0, 0) to (0, 4, 0), the result
    // points midway between them and has length 3.
    const Vector3 way = a / from * sinf((1 - t) * angle) + b / to * sinf(t * angle);
    return way * (LerpNoClamp(from, to, t) / sinf(angle));
}

Vector2 GetNormal(Vector2 v) {
    const float length = Length(v);
    // A quarter turn anticlockwise with y upwards: (1, 0) gives (0, 1). Vectors that are too short
    // give zero instead of a division by almost nothing.
    return length > 1e-5f ? Vector2{-v.y, v.x} / length : Vector2{};
}

float DirectionToDegrees(Vector2 v) {
    const float degrees = atan2f(v.y, v.x) * 57.29578f;
    // Moves the result from -180 … 180 to 0 … 360: straight down is -90 and becomes 270.
    return degrees < 0 ? degrees + 360 : degrees;
}

Rect GetBounds(const std::vector<Rect>& rects) {
    if (rects.empty()) return {};
    // Starts from the first rectangle, because starting from zero would always include the origin.
    Vector2 low = rects[0].Low(), high = rects[0].High();
    for (const Rect& rect : rects) {
        low = {std::min(low.x, rect.x), std::min(low.y, rect.y)};
        high = {std::max(high.x, rect.High().x), std::max(high.y, rect.High().y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

namespace {
// With as many digits as are needed to read the same numbers again.
std::string Joined(std::initializer_list<float> numbers) {
    std::string text;
    for (const float number : numbers) {
        char room[32];
        // to_chars writes no terminating zero; the pointer it returns marks the end of the digits.
        text.append(text.empty() ? "" : " ")
            .append(room, std::to_chars(room, room + sizeof room, number).ptr);
    }
    return text;
}

// Returns how many numbers the text has, separated by one space; 0 if it has anything else.
int ReadNumbers(std::string_view text, std::span<float> numbers) {
    // Numbers may already have been written when this returns 0, so callers read into an array of
    // their own. More numbers than fit also give 0, as do double, leading or trailing spaces,
    // which from_chars doesn't skip.
    const char *at = text.data(), *const end = at + text.size();
    for (std::size_t count = 0; count < numbers.size();) {
        const auto [after, error] = std::from_chars(at, end, numbers[count++]);
        if (error != std::errc()) return 0;
        if (after == end) return int(count);
        if (*after != ' ') return 0;
        at = after + 1;
    }
    return 0;
}
}  // namespace

std::string ToText(const Margins& m) {
    // Four equal sides are written as one number, which FromText spreads over all sides again.
    return m.left == m.top && m.top == m.right && m.right == m.bottom
               ? Joined({m.left})
               : Joined({m.left, m.top, m.right, m.bottom});
}

bool FromText(std::string_view text, Margins& margins) {
    float sides[4] = {};
    const int count = ReadNumbers(text, sides);
    if (count == 1) margins = {sides[0], sides[0], sides[0], sides[0]};
    if (count == 4) margins = {sides[0], sides[1], sides[2], sides[3]};
    return count == 1 || count == 4;
}

std::string ToText(const Vector2& v) { return Joined({v.x, v.y}); }
std::string ToText(const Vector3& v) { return Joined({v.x, v.y, v.z}); }

bool FromText(std::string_view text, Vector2& v) {
    float parts[2] = {};
    if (ReadNumbers(text, parts) != 2) return false;
    v = {parts[0], parts[1]};
    return true;
}

bool FromText(std::string_view text, Vector3& v) {
    float parts[3] = {};
    // Two numbers are enough: "1 2" leaves z at 0.
    if (ReadNumbers(text, parts) < 2) return false;
    v = {parts[0], parts[1], parts[2]};
    return true;
}

std::string ToText(const Rect& r) { return Joined({r.x, r.y, r.width, r.height}); }

bool FromText(std::string_view text, Rect& rect) {
    float parts[4] = {};
    if (ReadNumbers(text, parts) != 4) return false;
    rect = {parts[0], parts[1], parts[2], parts[3]};
    return true;
}

std::string ToText(const Quaternion& t) { return Joined({t.x, t.y, t.z, t.w}); }

bool FromText(std::string_view text, Quaternion& turn) {
    float parts[4] = {};
    const int count = ReadNumbers(text, parts);
    // Three numbers are angles in degrees. Four are taken as they are, without normalizing.
    if (count == 3) turn = Quaternion::FromAngles({parts[0], parts[1], parts[2]});
    if (count == 4) turn = {parts[0], parts[1], parts[2], parts[3]};
    return count >= 3;
}

Quaternion operator*(const Quaternion& a, const Quaternion& b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y,
            a.w * b.y - a.x * b.z + a.y * b.w + a.z * b.x,
            a.w * b.z + a.x * b.y - a.y * b.x + a.z * b.w,
            a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

Vector3 Quaternion::operator()(Vector3 v) const {
    const Vector3 axis{x, y, z};
    // Gives the same as turn * v * inverse with fewer steps, but only for unit quaternions. A turn
    // of 90 degrees about y takes (0, 0, 1) to (1, 0, 0).
    const Vector3 side = 2 * Cross(axis, v);
    return v + w * side + Cross(axis, side);
}

Quaternion Quaternion::FromAngles(Vector3 degrees) {
    // Quaternions hold the sine and cosine of half the angle, hence 360 and not 180.
    const Vector3 half = degrees * (std::numbers::pi_v<float> / 360);
    const Quaternion aboutX{sinf(half.x), 0, 0, cosf(half.x)};
    const Quaternion aboutY{0, sinf(half.y), 0, cosf(half.y)};
    const Quaternion aboutZ{0, 0, sinf(half.z), cosf(half.z)};
    // The rightmost applies first. Angles and Towards depend on this order, so change them
    // together.
    return aboutY * aboutX * aboutZ;
}

Vector3 Quaternion::Angles() const {
    constexpr float toDegrees = 180 / std::numbers::pi_v<float>;
    // The turned axes reveal the angles: forward gives pitch and heading, and the heights of right
    // and up give the roll.
    const Vector3 forward = (*this)({0, 0, 1});
    const Vector3 up = (*this)({0, 1, 0});
    const Vector3 right = (*this)({1, 0, 0});
    const float level = sqrtf(forward.x * forward.x + forward.z * forward.z);
    const float pitch = atan2f(-forward.y, level);
    // The formula below would get only values near 0 here, so the whole turn is reported as
    // heading, with roll 0.
    if (level < 1e-5f)  // straight up or down: heading and roll are the same thing
        return Vector3{pitch, atan2f(-right.z, right.x), 0} * toDegrees;
    return Vector3{pitch, atan2f(forward.x, forward.z), atan2f(right.y, up.y)} * toDegrees;
}

Quaternion Quaternion::Towards(Vector3 direction) {
    constexpr float toDegrees = 180 / std::numbers::pi_v<float>;
    const float level = sqrtf(direction.x * direction.x + direction.z * direction.z);
    // Looking up is a negative pitch: (0, 1, 1) gives -45. Only ratios matter, so the direction
    // needn't have length 1.
    return FromAngles(Vector3{atan2f(-direction.y, level), atan2f(direction.x, direction.z), 0} *
                      toDegrees);
}

float Similarity(const Quaternion& a, const Quaternion& b) {
    return std::abs(a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w);
}

Quaternion Slerp(const Quaternion& a, const Quaternion& b, float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    float cosine = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
    // A quaternion and its negative are the same rotation. If the cosine is negative, the negative
    // of b is nearer, and using it avoids the long way round.
    const float sign = cosine < 0 ? -1.0f : 1.0f;
    cosine *= sign;
    float from = 1 - t, to = t;
    // Very close rotations keep the linear weights, since the sine would be almost 0; this also
    // keeps acosf away from a cosine rounded to above 1.
    if (cosine < 0.9995f) {
        const float angle = acosf(cosine);
        from = sinf(from * angle) / sinf(angle);
        to = sinf(to * angle) / sinf(angle);
    }
    to *= sign;
    const Quaternion mixed{from * a.x + to * b.x, from * a.y + to * b.y, from * a.z + to * b.z,
                           from * a.w + to * b.w};
    // Linear weights leave the result slightly shorter than 1, which this corrects.
    const float length =
        sqrtf(mixed.x * mixed.x + mixed.y * mixed.y + mixed.z * mixed.z + mixed.w * mixed.w);
    return {mixed.x / length, mixed.y / length, mixed.z / length, mixed.w / length};
}

Matrix Matrix::Inverse() const {
    // A flat matrix encloses no volume, so a vector perpendicular to x and y stands in for its z
    // axis.
    const Vector3 depth = z == Vector3{} ? Cross(x, y) : z;
    const float volume = Dot(x, Cross(y, depth));
    // The axes lie in one plane, or some are zero: many points share one image, and nothing can
    // reverse that.
    if (volume == 0) return {{}, {}, {}, {}};
    // These are the rows of the inverse: a gives 1 with x and 0 with the other two axes, and
    // likewise b and c.
    const Vector3 a = Cross(y, depth) / volume, b = Cross(depth, x) / volume,
                  c = Cross(x, y) / volume;
    // Matrix stores columns, so the rows are transposed here.
    const Matrix turned{{a.x, b.x, c.x}, {a.y, b.y, c.y}, {a.z, b.z, c.z}, {}};
    // The origin must be undone in the inverse's own axes: with scale 2 and origin (4, 0, 0), the
    // new origin is (-2, 0, 0), and 4 returns to 0.
    return {turned.x, turned.y, turned.z, -turned.Direction(origin)};
}
