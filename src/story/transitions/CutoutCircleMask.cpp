#include "CutoutCircleMask.h"

#include "engine/draw/cameras/camera.h"
#include "engine/draw/picture.h"
#include "engine/draw/texture.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"

#include <algorithm>
#include <cmath>

namespace Transitions {
void CutoutCircleMask::Members(MemberList& m) {
    m("holeSize", holeSize, "From 0 to 1");
    m("precalculatedCutoutMask", precalculatedCutoutMask,
      "A picture that is opaque except for its hole");
    m("centreRadius", centreRadius, "The radius of the hole if there is no picture");
    m("colour", colour);
}

// ---------------------------------------------------------------- the picture
int CutoutCircleMask::TextureSide(Vector2 screen) {
    return int(std::max({screen.x, screen.y, 512.0f}));
}

Bitmap CutoutCircleMask::MakeTexture(int side, float centreRadius) {
    Bitmap image(side, side, 0xFFFFFFFF);
    const float half = float(side) * 0.5f;
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x)
            if (std::hypot(half - float(x), half - float(y)) / half < centreRadius)
                image.At(x, y) = 0;
    return image;
}

// Creates the texture only once, because it also fits screens of other sizes.
void CutoutCircleMask::PrepareTexture() {
    if (precalculatedCutoutMask || maskTexture_) return;
    maskTexture_ = std::make_shared<Texture>(MakeTexture(TextureSide(screenSize), centreRadius));
}

// ---------------------------------------------------------------- the shape
std::array<Rect, 5> CutoutCircleMask::Parts(const Rect& area, float holeSize) {
    const Vector2 low = area.Low(), high = area.High();
    const Vector2 from = low * holeSize, to = high * holeSize;
    const Rect inner{from.x, from.y, to.x - from.x, to.y - from.y};
    if (holeSize >= 1) return {inner};
    return {inner,
            {low.x, low.y, from.x - low.x, area.height},
            {to.x, low.y, high.x - to.x, area.height},
            {from.x, to.y, inner.width, high.y - to.y},
            {from.x, low.y, inner.width, from.y - low.y}};
}

void CutoutCircleMask::ApplyTo(DrawScope& scope) {
    PrepareTexture();
    scope.MaskBelow(Owner().GetRectangle().Local(), *this);
}

void CutoutCircleMask::Draw(DrawList& list) {
    const auto parts = Parts(Owner().GetRectangle().Local(), holeSize);
    if (precalculatedCutoutMask)
        DrawPicturePart(list, *precalculatedCutoutMask, {0, 0, 1, 1}, parts[0], colour);
    else
        list.Quad(parts[0], *maskTexture_, colour);
    for (std::size_t i = 1; i < parts.size(); ++i)
        if (parts[i].width > 0 && parts[i].height > 0) DrawFill(list, parts[i], colour);
}
}  // namespace Transitions
