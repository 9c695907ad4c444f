#include "graphic.h"

#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"

#include <algorithm>

namespace {
// Undoes premultiplication. A fully transparent colour has no RGB left, so "lost" supplies it.
std::uint32_t UnpremultiplyAlpha(std::uint32_t multiplied, std::uint32_t lost) {
    const std::uint32_t alpha = multiplied >> 24;
    if (alpha == 255) return multiplied;
    if (alpha == 0) return lost & 0xFFFFFF;
    std::uint32_t plain = alpha << 24;
    for (int shift = 0; shift < 24; shift += 8)
        plain |= std::min(((multiplied >> shift & 255) * 255 + alpha / 2) / alpha, 255u) << shift;
    return plain;
}

std::uint32_t PremultiplyAlpha(std::uint32_t plain) {
    const std::uint32_t alpha = plain >> 24;
    std::uint32_t multiplied = alpha << 24;
    for (int shift = 0; shift < 24; shift += 8)
        multiplied |= ((plain >> shift & 255) * alpha + 127) / 255 << shift;
    return multiplied;
}
}  // namespace

void Graphic::Members(MemberList& m) {
    m("colour", colour);
    m("touch", touch, "Can be touched, and blocks touches behind it");
}

Rect Graphic::Area() const { return Owner().GetRectangle().Local(); }

void Graphic::Draw(DrawList& list) {
    std::vector<IMeshModifier*> modifiers;
    for (const auto& component : Owner().Components())
        if (auto* const modifier = As<IMeshModifier>(*component))
            if (component->Running() || modifier->ModifiesWhenDisabled())
                modifiers.push_back(modifier);
    if (modifiers.empty()) return DrawContent(list);

    list.StartCapture();
    DrawContent(list);
    const std::uint32_t whole = Premultiplied(colour.WithAlpha(1));
    for (DrawList::CapturedQuads& piece : list.TakeCaptured()) {
        for (Vertex& corner : piece.corners)
            corner.colour = UnpremultiplyAlpha(corner.colour, whole);
        for (IMeshModifier* const modifier : modifiers) modifier->Modify(piece.corners);
        for (Vertex& corner : piece.corners) corner.colour = PremultiplyAlpha(corner.colour);
        list.Quads(piece.corners, piece.texture);
    }
}
