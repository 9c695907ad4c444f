#include "SliceInfo.h"

static SliceInfo::Values Slice(int start, int end, int edge, float total) {
    return {float(start) / total, float(start + edge) / total, float(end - edge) / total,
            float(end) / total};
}

SliceInfo::SliceInfo(const Area& area, Vector2 imageSize)
    : xValues(Slice(area.left, area.right, area.edge, imageSize.x)),
      yValues(Slice(area.bottom, area.top, area.edge, imageSize.y)) {}

Rect SliceInfo::GetRect(Part part) const {
    struct Place {
        std::size_t column, row;  // from the lower left corner
    };
    constexpr Place places[] = {{0, 1}, {1, 2}, {1, 0}, {1, 1}, {2, 1},
                                {0, 2}, {2, 2}, {2, 0}, {0, 0}};
    const auto [column, row] = places[std::size_t(part)];
    const float left = xValues[column], bottom = yValues[row];
    return {left, bottom, xValues[column + 1] - left, yValues[row + 1] - bottom};
}
