#include "ClipWidgets.h"

#include "engine/canvas/graphic.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/figure.h"
#include "foundation/time/clock.h"

void SetAnimationSpeed::Members(MemberList& m) { m("speed", speed_); }
void SetAnimationSpeed::OnEnabled() { Owner().Find<ClipPlayer>()->speed = speed_; }

void StartAnimationAfterDelay::Members(MemberList& m) {
    m("delay", delay_, "Seconds");
    m("animation", animation_);
    m("clip", clip_);
}

void StartAnimationAfterDelay::OnUpdate() {
    if (!animationStarted_ && delay_ <= timer_) {
        animation_->Play(clip_);
        animationStarted_ = true;
    }
    timer_ += frameClock.step;
}

void SlotColorFollowerGraphic::Members(MemberList& m) {
    m("skeleton", skeleton_);
    m("slotName", slotName_);
    m("graphic", graphic_);
}

void SlotColorFollowerGraphic::OnUpdate() {
    if (const PartPose* const part = skeleton_->FindPart(slotName_))
        graphic_->colour = part->colour;
}

void SkeldaSetTime::Members(MemberList& m) { m("startTime", startTime_); }

void SkeldaSetTime::SetSkeletonAnimationStartTime() {
    const auto* const figure = Owner().Find<Figure>();
    if (const auto track = figure ? figure->Current(0) : nullptr)
        track->SetTime(startTime_ * track->Length());
}
