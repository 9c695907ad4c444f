/*
 * Cuts three holes into a veil through an overlay whose texture is the veil's mask. The rectangle
 * and the capsule get their shapes once, but the oval's is set again on each update, after its
 * node has moved.
 */
#include "MasksSample.h"

#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/time/clock.h"
#include "ui/views/masks/MaskOverlayExtensions.h"
#include "ui/views/masks/MaskedVeil.h"

#include <cmath>

void MasksSample::Members(MemberList& m) {
    m("veil", veil_);
    m("square", square_);
    m("oval", oval_);
    m("capsule", capsule_);
    m("capsuleEnd", capsuleEnd_);
}

// Half of the element's size in the world, as cutouts expect it.
static Vector2 HalfSizeOf(const Node& element) {
    return element.GetRectangle().WorldArea().Size() / 2;
}

void MasksSample::OnFirstRun() {
    overlay_.Initialize();
    veil_->mask = overlay_.GetRenderTexture();
    MaskOverlayExtensions::SetRectangle(*overlay_.AddCutout(), *square_, HalfSizeOf(*square_));
    MaskOverlayExtensions::AddCapsuleCutout(overlay_, {}, *capsule_, capsuleEnd_->WorldPosition(),
                                            24);
    // Has no shape yet: OnUpdate gives it one, from the oval's current place.
    moving_ = overlay_.AddCutout();
}

void MasksSample::OnUpdate() {
    constexpr float way = 240;
    time_ += frameClock.step;
    // Sways between -240 and 240, and is back where it started when time_ has grown by 2π, about
    // 6.3.
    oval_->position.x = way * sinf(time_);
    for (const SharedCutout& cutout : overlay_.Cutouts()) cutout->Refresh();
    MaskOverlayExtensions::SetOval(*moving_, *oval_, HalfSizeOf(*oval_));
}
