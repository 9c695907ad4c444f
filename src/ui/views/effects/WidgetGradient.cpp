/*
 * Colours vertices by their own position. Modify packs the two end colours once, then asks the
 * subclass's GetColor for each corner, which picks x or y as the share of the bottom colour.
 */
#include "WidgetGradient.h"

#include "VertexColour.h"
#include "foundation/records/members.h"

#include <algorithm>

namespace {
// Blends each byte separately and drops the fraction: from 200 to 100 with part 0.25 gives 175.
// The clamp keeps each result between the two ends, so no channel spills into its neighbour and
// corners outside the unit keep an end colour.
std::uint32_t Mixed(std::uint32_t from, std::uint32_t to, float part) {
    part = std::clamp(part, 0.0f, 1.0f);
    std::uint32_t blended = 0;
    for (int channel = 0; channel < 4; ++channel) {
        const int start = VertexColour::Byte(from, channel), end = VertexColour::Byte(to, channel);
        blended |= std::uint32_t(float(start) + float(end - start) * part) << 8 * channel;
    }
    return blended;
}
}  // namespace

void WidgetGradientBase::Members(MemberList& m) {
    m("top", topColor);
    m("bottom", bottomColor);
}

void WidgetGradientBase::SetColors(Colour top, Colour bottom) {
    topColor = top;
    bottomColor = bottom;
}

void WidgetGradientBase::Modify(std::vector<Vertex>& corners) {
    const std::uint32_t top = VertexColour::From(topColor),
                        bottom = VertexColour::From(bottomColor);
    for (Vertex& corner : corners)
        corner.colour = GetColor({corner.x, corner.y, corner.z}, top, bottom);
}

std::uint32_t WidgetGradientHorizontal::GetColor(Vector3 position, std::uint32_t top,
                                                 std::uint32_t bottom) const {
    return Mixed(top, bottom, position.x);
}

std::uint32_t WidgetGradientVertical::GetColor(Vector3 position, std::uint32_t top,
                                               std::uint32_t bottom) const {
    return Mixed(top, bottom, position.y);
}
