#include "RawImageAspectRatioFitter.h"

#include "engine/canvas/image.h"
#include "engine/draw/texture.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"

void RawImageAspectRatioFitter::Members(MemberList& m) { m("adjustOnStart", adjustOnStart_); }

void RawImageAspectRatioFitter::OnFirstRun() {
    if (adjustOnStart_) AdjustAspect();
}

void RawImageAspectRatioFitter::AdjustAspect() {
    auto* const image = Owner().Find<TextureImage>();
    const Vector2 size = Owner().GetRectangle().Size();
    if (!image || !image->texture || size.x <= 0 || size.y <= 0) return;
    const float texture = float(image->texture->Width()) / float(image->texture->Height());
    const float wider = texture / (size.x / size.y);  // compared with the node
    const Vector2 part = wider < 1 ? Vector2(1, wider) : Vector2(1 / wider, 1);
    image->part = {(1 - part.x) / 2, (1 - part.y) / 2, part.x, part.y};
}
