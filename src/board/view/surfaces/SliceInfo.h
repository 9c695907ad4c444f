// Cuts a rectangle into nine parts: four corners, four edges and the centre.
#pragma once
#include "foundation/values/rect.h"

#include <array>

class SliceInfo {
public:
    enum class Part {
        Left,
        Top,
        Bottom,
        Center,
        Right,
        TopLeft,
        TopRight,
        BottomRight,
        BottomLeft
    };
    using Values = std::array<float, 4>;  // outer start, inner start, inner end, outer end

    // A rectangle in an image, and the width of its edges. In pixels, from the lower left corner.
    struct Area {
        int left, right, top, bottom;
        int edge;
    };

    SliceInfo() = default;
    explicit SliceInfo(const Values& values) : xValues(values), yValues(values) {}
    SliceInfo(float total, float edge) : SliceInfo({0, edge, total - edge, total}) {}
    SliceInfo(const Area& area, Vector2 imageSize);  // relative to the image, from 0 to 1

    Rect GetRect(Part part) const;

    Values xValues{0, 0.1f, 0.9f, 1}, yValues = xValues;
};
