#include "MeshHelper.h"

#include "engine/draw/draw_list.h"
#include "engine/draw/picture.h"

static MeshHelper::Corners CornersOf(const Rect& area) {
    return {area.Low(), area.BottomRight(), area.TopLeft(), area.High()};
}

void MeshHelper::AddQuad(const Rect& area, const Rect& part, Colour color) {
    quads.push_back({CornersOf(area), CornersOf(part), color});
}

void MeshHelper::Draw(DrawList& list, const Picture& sheet, Colour tint) const {
    if (quads.empty() || sheet.pieces.empty()) return;
    const Rect& whole = sheet.pieces[0].part;
    const float page = sheet.Page();
    std::vector<Vertex> corners;
    corners.reserve(4 * quads.size());
    for (const Quad& quad : quads) {
        const std::uint32_t colour = Premultiplied(tint * quad.color);
        for (const std::size_t i : {0, 1, 3, 2}) {
            const Vector2 place = quad.positions[i], texel = quad.texCoords[i];
            corners.push_back({place.x, place.y, 0, whole.x + texel.x * whole.width,
                               whole.y + (1 - texel.y) * whole.height, page, colour});
        }
    }
    list.Quads(corners);
}
