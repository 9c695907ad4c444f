// Bounds that grow to include points and rectangles.
#pragma once
#include "foundation/values/rect.h"

#include <algorithm>
#include <limits>

struct UIBounds {
    static constexpr float endless = std::numeric_limits<float>::max();

    Vector2 min{endless, endless}, max{-endless, -endless};  // empty; the first point sets both

    Vector2 Size() const { return max - min; }
    Vector2 Center() const { return min + (max - min) / 2; }

    void Encapsulate(Vector2 point) {
        min = {std::min(min.x, point.x), std::min(min.y, point.y)};
        max = {std::max(max.x, point.x), std::max(max.y, point.y)};
    }
    void Encapsulate(const Rect& rect) {
        Encapsulate(rect.Low());
        Encapsulate(rect.High());
    }
};
