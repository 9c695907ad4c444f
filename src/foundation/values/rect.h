// An upright rectangle; y grows upwards.
#pragma once
#include "vector.h"

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;  // the lower left corner and the size

    constexpr Vector2 Low() const { return {x, y}; }
    constexpr Vector2 High() const { return {x + width, y + height}; }
    constexpr Vector2 TopLeft() const { return {x, y + height}; }
    constexpr Vector2 BottomRight() const { return {x + width, y}; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Middle() const { return {x + width / 2, y + height / 2}; }

    // The left and lower edges belong to it, the right and upper ones don't.
    constexpr bool Contains(Vector2 p) const {
        return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height;
    }

    constexpr bool Intersects(const Rect& other) const {
        return x < other.x + other.width && other.x < x + width && y < other.y + other.height &&
               other.y < y + height;
    }

    // The part that lies in both. If there is none, width or height isn't positive.
    constexpr Rect Intersection(const Rect& other) const {
        const Vector2 low{std::max(x, other.x), std::max(y, other.y)};
        return {low.x, low.y, std::min(High().x, other.High().x) - low.x,
                std::min(High().y, other.High().y) - low.y};
    }

    // The smallest rectangle around both.
    constexpr Rect UnionWith(const Rect& other) const {
        const Vector2 low{std::min(x, other.x), std::min(y, other.y)};
        return {low.x, low.y, std::max(High().x, other.High().x) - low.x,
                std::max(High().y, other.High().y) - low.y};
    }

    bool operator==(const Rect&) const = default;
};

// The smallest rectangle around all of them; empty if there are none.
Rect GetBounds(const std::vector<Rect>& rects);

// Distances from the four sides.
struct Margins {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Margins&) const = default;
};

// "12" means the same on all sides, "8 0 8 20" means left, top, right, bottom.
std::string ToText(const Margins& margins);
bool FromText(std::string_view text, Margins& margins);

// "10 20 100 50": the lower left corner and the size.
std::string ToText(const Rect& rect);
bool FromText(std::string_view text, Rect& rect);
