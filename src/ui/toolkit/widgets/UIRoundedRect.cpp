/*
 * Builds a rectangle from a core and four fans. OnFill first adds three vertices for each corner
 * of the element: the corner itself and two arms, cornerSize away from it. Ten triangles join
 * these into the middle and four bands along the sides, and AddVertex then fills the gap between
 * each pair of arms. The fans refer to those twelve vertices by number, so their order has to
 * match coreIndicies.
 */
#include "UIRoundedRect.h"

#include <cmath>

void UIRoundedRect::Members(MemberList& m) {
    UIWidget::Members(m);
    m("material", material);
    m("cornerSize", cornerSize);
    m("cornerSegments", cornerSegments);
}

Vector2 UIRoundedRect::Rotate(Vector2 v, int quarters) {
    for (; quarters > 0; --quarters) v = {v.y, -v.x};
    return v;
}

void UIRoundedRect::OnFill(MeshData& data) {
    static constexpr std::uint32_t coreIndicies[] = {0, 2,  4, 0, 4,  3, 3, 5, 7, 3, 7, 6, 6, 8, 10,
                                                     6, 10, 9, 9, 11, 1, 9, 1, 0, 0, 3, 6, 0, 6, 9};
    const Vector2 size = Size(), corners[] = {{0, 0}, {size.x, 0}, {size.x, -size.y}, {0, -size.y}};
    for (int i = 0; i < 4; ++i)
        for (const Vector2 arm :
             {Vector2(), Rotate({-cornerSize, 0}, i), Rotate({-cornerSize, 0}, i + 1)})
            data.verts.emplace_back(corners[i] + arm);
    data.indices().assign(std::begin(coreIndicies), std::end(coreIndicies));
    for (const RoundCorner& corner :
         {RoundCorner{0, 1, 2, -90}, {3, 4, 5, 0}, {6, 7, 8, 90}, {9, 10, 11, 180}})
        AddVertex(data, corner);
}

void UIRoundedRect::AddVertex(MeshData& data, const RoundCorner& corner) const {
    constexpr float quarter = 1.5707964f, toRadians = 0.017453292f;
    // A copy, since push_back may move the vertices.
    const Vector3 centre = data.verts[corner.centre];
    const float radius = Length(Vector2(centre - data.verts[corner.firstArm]));
    std::uint32_t previous = corner.firstArm;
    for (int i = 1; i <= cornerSegments; ++i) {
        // The last triangle ends at the existing arm, so the fan meets the band exactly. Three
        // segments add two vertices, at 30 and 60 degrees from the first arm; with one, the corner
        // is cut off straight.
        std::uint32_t next = corner.secondArm;
        if (i < cornerSegments) {
            const float angle =
                corner.start * toRadians + quarter / float(cornerSegments) * float(i);
            next = std::uint32_t(data.verts.size());
            data.verts.push_back(centre + Vector3(sinf(angle), cosf(angle)) * radius);
        }
        data.indices().insert(data.indices().end(), {corner.centre, previous, next});
        previous = next;
    }
}
