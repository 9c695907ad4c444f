#include "VisualMagicRaySystem.h"

#include "board/model/ColorableState.h"
#include "board/view/board/BoardEffect.h"
#include "foundation/time/clock.h"

#include <algorithm>

// ---------------------------------------------------------------- one ray
MagicRayData::MagicRayData(VisualPiece& magic, VisualPiece& target, float delay, MatchColors color)
    : magic_(magic),
      target_(target),
      color_(color),
      delay_(delay),
      targetPosition_(target.Owner().position) {}

void MagicRayData::Step(float duration) {
    if (IsWaiting()) {
        delay_ -= frameClock.step;
        return;
    }
    timer_ += frameClock.step;
    progress_ = duration > 0 ? std::min(timer_ / duration, 1.0f) : 1;
}

Vector2 MagicRayData::GetEndPosFromTarget() {
    if (target_) targetPosition_ = Vector2(target_->Owner().position);
    return targetPosition_;
}

// ---------------------------------------------------------------- all of them
void VisualMagicRaySystem::Members(MemberList& m) {
    look_.Members(m);
    m("rayRenderer", rayRenderer_);
    m("defaultColor", defaultColor_);
    m("hapticFeedbackWhenReached", hapticFeedbackWhenReached_);
}

void VisualMagicRaySystem::StartRay(VisualPiece& magic, VisualPiece* target, float delay,
                                    bool useTargetColor) {
    if (!target) return;
    const MatchColors color =
        useTargetColor ? ColorableState::TryGetColour(&target->GetPiece()) : MatchColors::None;
    rays_.emplace_back(magic, *target, delay, color);
}

Colour VisualMagicRaySystem::GetRayColor(MatchColors colors) const {
    return GlowOf(colors, defaultColor_);
}

void VisualMagicRaySystem::OnUpdate() {
    fiberRunner_.Step();
    if (rays_.empty()) return;
    AnimateRays();
    BuildRayQuads();
}

void VisualMagicRaySystem::AnimateRays() {
    for (MagicRayData& ray : rays_) {
        ray.Step(look_.animationDuration);
        if (ray.Completed())
            visualBoard_->HapticFeedback().StartHapticFeedback(hapticFeedbackWhenReached_);
    }
    std::erase_if(rays_, [](const MagicRayData& ray) { return ray.Completed(); });
}

void VisualMagicRaySystem::BuildRayQuads() {
    if (!rayRenderer_) return;
    rayRenderer_->Clear();
    for (MagicRayData& ray : rays_) {
        if (ray.IsWaiting() || !ray.Magic()) continue;
        const float progress = ray.Progress();
        rayRenderer_->AddRay(look_,
                             {Vector2(ray.Magic()->Owner().position), ray.GetEndPosFromTarget(),
                              look_.distanceAnimation(progress), look_.lengthAnimation(progress)},
                             GetRayColor(ray.Color()).WithAlpha(look_.alphaCurve(progress)));
    }
}
