/*
 * Lets parts grow from nothing to their own size, one after the other. They are hidden on
 * creation, and AnimateInfoView() starts a fiber with one routine for each part. The routines run
 * in parallel, and their different waits put them in order.
 */
#include "InfoViewShowAnimation.h"

#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"

void InfoViewShowAnimation::Members(MemberList& m) {
    m("parts", animatePivots_);
    m("curve", animationCurve_);
    m("duration", singleAnimationDuration_, "Seconds for each part");
    m("delay", delayBetweenAnimations_);
    m("autoShow", autoShow_);
}

void InfoViewShowAnimation::Actions(ActionList& a) {
    a("AnimateInfoView", [this] { AnimateInfoView(); });
}

void InfoViewShowAnimation::OnCreated() {
    for (const Ref<Node>& part : animatePivots_) part->SetActive(false);
}

void InfoViewShowAnimation::OnFirstRun() {
    if (autoShow_) AnimateInfoView();
}

// Reads the parts' sizes only if no animation is running, because it makes the parts smaller.
void InfoViewShowAnimation::AnimateInfoView() {
    if (animationFiber_.IsTerminated()) {
        sizes_.clear();
        for (const Ref<Node>& part : animatePivots_) sizes_.push_back(part->scale);
    }
    // If this restarts a running animation, sizes_ still holds the full sizes from its start.
    animationFiber_.Start(Animate());
}

Routine InfoViewShowAnimation::Animate() const {
    std::vector<Routine> parts;
    float delay = 0;
    for (std::size_t i = 0; i < animatePivots_.size(); ++i) {
        parts.push_back(AnimatePivot(animatePivots_[i], sizes_[i], delay));
        // With a duration of 0.3 and a delay of 0.1, the parts start at 0, 0.4 and 0.8 seconds.
        delay += singleAnimationDuration_ + delayBetweenAnimations_;
    }
    co_yield FiberHelper::RunParallel(std::move(parts));
}

Routine InfoViewShowAnimation::AnimatePivot(Ref<Node> currentPivot, Vector3 size,
                                            float delay) const {
    // When the animation is played again, the part is still visible and has to disappear until its
    // turn.
    currentPivot->SetActive(false);
    co_yield FiberHelper::Wait(delay);
    // Set before the part is switched on, so it doesn't flash up at its old size.
    currentPivot->scale = {};
    currentPivot->SetActive(true);
    co_yield FiberAnimation::ScaleTransform(currentPivot, {}, size, animationCurve_,
                                            singleAnimationDuration_);
}
