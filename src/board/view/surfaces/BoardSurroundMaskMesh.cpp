#include "BoardSurroundMaskMesh.h"

#include "foundation/collections/contains.h"

#include <algorithm>
#include <cmath>

void BoardSurroundMaskMesh::Build(const std::vector<Coord>& occupants,
                                  const std::vector<Coord>& maskPoints) {
    quads_.clear();
    if (occupants.empty()) return;
    for (const Coord point : maskPoints)
        if (!Contains(occupants, point)) AddQuad(point);
}

void BoardSurroundMaskMesh::AddQuad(Coord at, bool shrinkTop, bool shrinkBottom, bool shrinkLeft,
                                    bool shrinkRight) {
    const auto extent = [](bool shrink) { return shrink ? 0.46f : 0.5f; };
    const float left = extent(shrinkLeft), bottom = extent(shrinkBottom);
    quads_.push_back({float(at.x) - left, float(at.y) - bottom, left + extent(shrinkRight),
                      bottom + extent(shrinkTop)});
}

// Pieces come out in a straight line, so everything beyond the side that they cross is visible.
std::optional<Rect> BoardSurroundMaskMesh::FindVisiblePart(Vector2 piece) const {
    constexpr float farAway = 100;
    const Rect cell{piece.x - 0.5f, piece.y - 0.5f, 1, 1};
    const auto covering =
        std::ranges::find_if(quads_, [&](const Rect& quad) { return quad.Intersects(cell); });
    if (covering == quads_.end()) return {};
    const Vector2 low = covering->Low() - piece, high = covering->High() - piece;
    const Vector2 way = piece - covering->Middle();
    if (way == Vector2()) return Rect();
    if (std::abs(way.x) > std::abs(way.y))
        return way.x > 0 ? Rect{high.x, -farAway, farAway, 2 * farAway}
                         : Rect{low.x - farAway, -farAway, farAway, 2 * farAway};
    return way.y > 0 ? Rect{-farAway, high.y, 2 * farAway, farAway}
                     : Rect{-farAway, low.y - farAway, 2 * farAway, farAway};
}
