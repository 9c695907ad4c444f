/*
 * Turns each vertex into nine: eight shifted ones in the outline colour, then the original. The
 * originals come last so that they are drawn over the outline.
 */
#include "OutlineWidget.h"

#include "VertexColour.h"
#include "foundation/records/members.h"

#include <algorithm>
#include <cmath>

void OutlineWidget::Members(MemberList& m) {
    m("amount", amount);
    m("colour", color);
    m("alphaMultiplier", alphaMultiplier);
}

void OutlineWidget::ModifyVertex(std::vector<Vertex>& vertices, std::size_t index, float offsetX,
                                 float offsetY) const {
    vertices[index].x += amount.x * offsetX;
    vertices[index].y += amount.y * offsetY;
    vertices[index].colour = VertexColour::From(color);
}

void OutlineWidget::Modify(std::vector<Vertex>& corners) {
    constexpr Vector2 directions[] = {{-1, -1}, {-1, 0}, {-1, 1}, {0, -1},
                                      {0, 1},   {1, -1}, {1, 0},  {1, 1}};
    // The loop below overwrites the first block of `corners`, so the originals must be read from a
    // copy.
    const std::vector<Vertex> own = corners;
    corners.reserve(own.size() * 9);
    for (int copy = 0; copy < 8; ++copy) corners.insert(corners.end(), own.begin(), own.end());
    // Runs through the first eight blocks only. With 4 corners there are 36 in the end: 0 to 31
    // become the outline, 32 to 35 stay as they were.
    std::size_t next = 0;
    for (const Vector2 direction : directions)
        for (const Vertex& original : own) {
            ModifyVertex(corners, next, direction.x, direction.y);
            // ModifyVertex has already replaced the colour, so the alpha comes from the original.
            // An alpha of 0.5 with a multiplier of 2 gives 0.25, which then scales the alpha of
            // the outline colour.
            const float alpha = powf(float(original.colour >> 24) / 255, alphaMultiplier);
            Vertex& moved = corners[next++];
            moved.colour = VertexColour::WithAlpha(
                moved.colour, std::clamp(alpha, 0.0f, 1.0f) * float(moved.colour >> 24) / 255);
        }
}
