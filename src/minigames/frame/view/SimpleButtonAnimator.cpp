/*
 * Eases a button towards its pressed or normal size, and derives a scale from the shape of the
 * screen. Pointer events only choose the target, and OnUpdate does the moving.
 */
#include "SimpleButtonAnimator.h"

#include "engine/draw/cameras/camera.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

#include <algorithm>

void SimpleButtonAnimator::Members(MemberList& m) {
    m("depressedScale", depressedScale_);
    m("speed", speed_);
}

void SimpleButtonAnimator::OnPointer(const PointerEvent& event) {
    targetScale_ =
        event.action == PointerAction::Down ? startScale_ * depressedScale_ : startScale_;
}

void SimpleButtonAnimator::OnUpdate() {
    Vector3& scale = Owner().scale;
    // At speed 20, a step of 0.02 s covers 40% of the remaining way. The clamp keeps a long frame
    // from overshooting.
    scale = LerpNoClamp(scale, targetScale_, std::clamp(frameClock.step * speed_, 0.0f, 1.0f));
}

float UIAspectScale::CalculateUIScale() {
    constexpr float narrow = 4 / 3.0f, wide = 16 / 9.0f;
    // An aspect of 1.5 gives t = 0.375, and so a scale of about 0.78.
    const float t = (Aspect(screenSize) - narrow) / (wide - narrow);
    return LerpNoClamp(0.65f, 1, std::clamp(t, 0.0f, 1.0f));
}
