#include "image.h"

#include "engine/draw/picture.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {
Rect CentredRect(const Rect& area, Vector2 shape, float scale) {
    const Vector2 size = shape * scale, low = area.Middle() - size / 2;
    return {low.x, low.y, size.x, size.y};
}

Rect FittedInto(const Rect& area, Vector2 shape) {
    return CentredRect(area, shape, std::min(area.width / shape.x, area.height / shape.y));
}

Rect SpreadOver(const Rect& area, Vector2 shape) {
    return CentredRect(area, shape, std::max(area.width / shape.x, area.height / shape.y));
}

// A vertex at this position in the area, with the matching position on the atlas page.
Vertex CornerAt(Vector2 place, const Rect& area, const Picture& picture, std::uint32_t colour) {
    const Rect& part = picture.pieces[0].part;
    return {place.x,
            place.y,
            0,
            part.x + part.width * (place.x - area.x) / area.width,
            part.y + part.height * (1 - (place.y - area.y) / area.height),
            picture.Page(),
            colour};
}

// Where a ray from the middle meets the edge. The angle is clockwise from the top, in radians.
Vector2 PointOnEdge(float angle, const Rect& area) {
    const Vector2 way{sinf(angle), cosf(angle)}, half = area.Size() / 2;
    const float length =
        std::min(half.x / std::max(fabsf(way.x), 1e-6f), half.y / std::max(fabsf(way.y), 1e-6f));
    return area.Middle() + way * length;
}

// Draws a fan of quads around the middle: one for each side of the area, and two for the top, where
// the circle starts.
void DrawCircle(DrawList& list, const Rect& area, const Picture& picture, float amount,
                std::uint32_t colour) {
    constexpr float full = 2 * std::numbers::pi_v<float>;
    const float toCorner = atan2f(area.width, area.height),
                end = full * std::clamp(amount, 0.0f, 1.0f);
    const float stops[] = {0,   toCorner, full / 2 - toCorner, full / 2 + toCorner, full - toCorner,
                           full};
    const Vertex middle = CornerAt(area.Middle(), area, picture, colour);
    std::vector<Vertex> corners;
    for (int i = 0; i < 5 && stops[i] < end; ++i) {
        const float to = std::min(stops[i + 1], end);
        const auto edge = [&](float angle) {
            return CornerAt(PointOnEdge(angle, area), area, picture, colour);
        };
        corners.insert(corners.end(),
                       {middle, edge(stops[i]), edge((stops[i] + to) / 2), edge(to)});
    }
    list.Quads(corners);
}
}  // namespace

void Image::Members(MemberList& m) {
    m("picture", picture);
    m("fill", fill);
    m("amount", amount, "The part that is shown, from 0 to 1");
    m("tiled", tiled);
    m("keepShape", keepShape);
    m("covers", covers);
    Graphic::Members(m);
}

void Image::DrawContent(DrawList& list) {
    const Rect area = picture && covers      ? SpreadOver(Area(), picture->size)
                      : picture && keepShape ? FittedInto(Area(), picture->size)
                                             : Area();
    if (area.width <= 0 || area.height <= 0) return;
    if (!picture && fill == ImageFill::Whole) return DrawFill(list, area, colour);
    if (fill != ImageFill::Whole) return DrawPart(list, area);
    if (tiled) return DrawTiles(list, area);
    DrawPicture(list, *picture, area, colour);
}

void Image::DrawPart(DrawList& list, const Rect& area) const {
    const Picture& whole = picture ? *picture : GetPicture("white");
    if (whole.pieces.empty()) return;
    if (fill == ImageFill::Circle)
        return DrawCircle(list, area, whole, amount, Premultiplied(colour));
    const float part = std::clamp(amount, 0.0f, 1.0f);
    Rect filled = area, from{0, 0, 1, 1};
    if (fill == ImageFill::Across) {
        filled.width *= part;
        from.width = part;
    } else {
        filled.height *= part;
        from.y = 1 - part;
        from.height = part;
    }
    DrawPicturePart(list, whole, from, filled, colour);
}

void Image::DrawTiles(DrawList& list, const Rect& area) const {
    const Vector2 size = picture->size;
    if (size.x <= 0 || size.y <= 0) return;  // the outset covers the whole picture
    for (float y = area.y; y < area.y + area.height; y += size.y)
        for (float x = area.x; x < area.x + area.width; x += size.x) {
            const float across = std::min(1.0f, (area.x + area.width - x) / size.x);
            const float up = std::min(1.0f, (area.y + area.height - y) / size.y);
            DrawPicturePart(list, *picture, {0, 1 - up, across, up},
                            {x, y, size.x * across, size.y * up}, colour);
        }
}

void TextureImage::Members(MemberList& m) { Graphic::Members(m); }

void TextureImage::DrawContent(DrawList& list) {
    if (!texture) return;
    if (material) list.SetMaterial(material.get());
    list.Quad(Area(), *texture, colour, part);
    list.SetMaterial(nullptr);
}
