/*
 * Builds a disc or a ring from quads, one for each step around the circle, and draws them with a
 * texture or in plain colour. DrawContent works out the pivot from the node's area, and Corners
 * turns it into the points.
 */
#include "UICircle.h"

#include "engine/draw/picture.h"
#include "foundation/records/members.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Transitions {
void UICircle::Members(MemberList& m) {
    Graphic::Members(m);
    m("texture", texture);
    m("fillPercent", fillPercent, "How much of the circle is drawn, from 0 to 100");
    m("fill", fill, "A disc; otherwise a ring");
    m("thickness", thickness, "Of the ring");
    m("segments", segments);
}

std::vector<Vector2> UICircle::Corners(float width, float pivot) const {
    std::vector<Vector2> corners;
    if (segments <= 0) return corners;
    // Negative for a pivot above 0, so the circle starts on the left. With a width of 100 and a
    // pivot of 0.5 it is -50, and a thickness of 5 makes inner -45.
    const float outer = -pivot * width;
    const float inner = fill ? 0 : outer + float(std::clamp(thickness, 0, int(width / 2)));
    // One more than the segments at 100 percent, as the first quad has no area: its corners lie on
    // one line. With 360 segments, 50 percent gives 50 * 361 / 100 = 180 quads.
    const int count = std::clamp(fillPercent, 0, 100) * (segments + 1) / 100;
    Vector2 lastOuter, lastInner;
    for (int i = 0; i < count; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * float(i) / float(segments);
        const Vector2 way{std::cos(angle), std::sin(angle)};
        corners.insert(corners.end(), {lastOuter, way * outer, way * inner, lastInner});
        lastOuter = way * outer;
        lastInner = way * inner;
    }
    return corners;
}

void UICircle::DrawContent(DrawList& list) {
    const Picture& picture = texture ? *texture : GetPicture("white");
    const Rect area = Area();
    if (picture.pieces.empty() || area.width <= 0) return;
    Rect part = picture.pieces[0].part;
    // Without a texture, every corner takes the middle of the white picture.
    if (!texture) part = {part.Middle().x, part.Middle().y, 0, 0};
    const Vector2 low = part.Low(), high = part.High();
    // In the same order as the four corners that Corners adds for each quad.
    const Vector2 texels[] = {low, {high.x, low.y}, high, {low.x, high.y}};
    std::vector<Vertex> vertices;
    for (const Vector2 corner : Corners(area.width, -area.x / area.width)) {
        const Vector2 texel = texels[vertices.size() % 4];
        vertices.push_back(
            {corner.x, corner.y, 0, texel.x, texel.y, picture.Page(), Premultiplied(colour)});
    }
    list.Quads(vertices);
}
}  // namespace Transitions
