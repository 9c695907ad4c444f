#include "MagicRay.h"

#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"

void MagicRay::Members(MemberList& m) {
    MagicRayMesh::Members(m);
    look_.Members(m);
    m("tint", tint_);
    m("currentLengthNormalised", currentLengthNormalised_);
    m("currentDistanceNormalised", currentDistanceNormalised_);
    m("hapticFeedbackWhenReached", hapticFeedbackWhenReached_);
}

void MagicRay::OnUpdate() {
    Clear();
    if (currentDistanceNormalised_ > 0)
        BuildQuads();
    else
        progress_ = 0;
}

void MagicRay::BuildQuads() {
    SetEndPosFromTarget();
    AddRay(look_, {StartPos, endPos_, currentDistanceNormalised_, currentLengthNormalised_},
           tint_.WithAlpha(look_.alphaCurve(progress_)));
}

void MagicRay::SetEndPosFromTarget() {
    if (target_) endPos_ = Vector2(Owner().WorldMatrix().Inverse()(target_->WorldPosition()));
}

Routine MagicRay::Animate(Ref<Node> target, float delay, IHapticFeedback* hapticFeedback) {
    target_ = std::move(target);
    SetEndPosFromTarget();
    currentLengthNormalised_ = currentDistanceNormalised_ = 0;
    co_yield FiberHelper::Wait(delay);
    co_yield FiberAnimation::Animate(look_.animationDuration, [this](float part) {
        progress_ = part;
        currentLengthNormalised_ = look_.lengthAnimation(part);
        currentDistanceNormalised_ = look_.distanceAnimation(part);
    });
    hapticFeedback->StartHapticFeedback(hapticFeedbackWhenReached_);
}
