/*
 * Moves parts of the screen between the place where they belong and a hidden one. Initialize()
 * remembers the first and jumps to the second, and AnimateIn() and AnimateOut() then slide between
 * them. GameBoardAnimatorPivot leaves it to its caller to run these routines. The banner also has
 * two fibers of its own, one to wait and one to slide out, so it can leave by itself or when it's
 * told to.
 */
#include "GameBoardAnimators.h"

#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"

// ---------------------------------------------------------------- several parts
void GameBoardAnimatorPivot::Members(MemberList& m) {
    m("pivotToAnimate", pivotToAnimate_);
    m("hiddenLocation", hiddenLocation_);
    m("movementCurve", movementCurve_);
    m("animateParent", animateParent_);
    m("animateAfterSimulationCompleted", animateAfterSimulationCompleted_);
    m("additionalPivotsToAnimate", additionalPivotsToAnimate_);
}

Node& GameBoardAnimatorPivot::AnimatingTransform() const {
    return animateParent_ ? *pivotToAnimate_->Parent() : *pivotToAnimate_;
}

void GameBoardAnimatorPivot::Initialize() {
    // Read before the next line moves the node. Calling this again while the node is hidden would
    // store the hidden place as the one to return to.
    initialPosition_ = AnimatingTransform().WorldPosition();
    AnimatingTransform().SetWorldPosition(hiddenLocation_->WorldPosition());
}

Routine GameBoardAnimatorPivot::MoveAll(Vector3 target,
                                        std::function<Vector3()> targetOfOthers) const {
    // Captures copies and not `this`, so a movement that is under way doesn't need the component
    // for the other parts.
    const auto drag = [others = additionalPivotsToAnimate_,
                       targetOfOthers = std::move(targetOfOthers)](float part) {
        // The others start each time from where they are now, not from where they began. From 0
        // towards 10, a part of 0.5 brings them to 5, and a following 0.8 to 9. A part of 1 puts
        // them on the target. Those that were destroyed meanwhile are skipped.
        for (const Ref<Node>& other : others)
            if (other)
                other->SetWorldPosition(
                    LerpNoClamp(other->WorldPosition(), targetOfOthers(), part));
    };
    return FiberHelper::RunParallel(
        {FiberAnimation::MoveTransform(AnimatingTransform(), pivotToAnimate_->WorldPosition(),
                                       target, movementCurve_),
         FiberAnimation::Animate(0, movementCurve_, drag)});
}

Routine GameBoardAnimatorPivot::AnimateIn() const {
    co_yield MoveAll(initialPosition_, [place = initialPosition_] { return place; });
}

Routine GameBoardAnimatorPivot::AnimateOut() const {
    co_yield MoveAll(hiddenLocation_->WorldPosition(),
                     [hidden = hiddenLocation_, last = Vector3()]() mutable {
                         // The others follow the hidden location if it moves. If it's destroyed on
                         // the way, they go on to where it was last seen.
                         if (hidden) last = hidden->WorldPosition();
                         return last;
                     });
}

// ---------------------------------------------------------------- a banner
void GameBoardBannerAnimator::Members(MemberList& m) {
    m("bannerPivot", bannerPivot_);
    m("hiddenLocation", hiddenLocation_);
    m("movementCurve", movementCurve_);
    m("secondsBeforeAnimateOut", secondsBeforeAnimateOut_);
}

void GameBoardBannerAnimator::OnDestroyed() {
    waitFiber_.Terminate();
    animateOutFiber_.Terminate();
}

void GameBoardBannerAnimator::Initialize() {
    // A wait or slide from before would otherwise move the banner after it has been placed.
    waitFiber_.Terminate();
    animateOutFiber_.Terminate();
    initialPosition_ = bannerPivot_->WorldPosition();
    bannerPivot_->SetWorldPosition(hiddenLocation_->WorldPosition());
}

Routine GameBoardBannerAnimator::MoveTo(Vector3 target) const {
    // The start is read when MoveTo() is called, so a banner that is halfway in leaves from there.
    return FiberAnimation::MoveTransform(bannerPivot_, bannerPivot_->WorldPosition(), target,
                                         movementCurve_);
}

Routine GameBoardBannerAnimator::AnimateIn() {
    // The component may be destroyed while the routine is suspended. `self` is null then, and no
    // member may be touched.
    const Ref<GameBoardBannerAnimator> self = *this;
    co_yield MoveTo(initialPosition_);
    // The wait has a fiber of its own, so AnimateIn() can end before it's over.
    if (self) waitFiber_.Start(WaitAndAnimateOut(float(secondsBeforeAnimateOut_)));
}

Routine GameBoardBannerAnimator::WaitAndAnimateOut(float secondsToWait) {
    const Ref<GameBoardBannerAnimator> self = *this;
    co_yield FiberHelper::Wait(secondsToWait);
    // Not part of waitFiber_, because AnimateOut() terminates that one and would stop the slide
    // with it.
    if (self) animateOutFiber_.Start(MoveTo(hiddenLocation_->WorldPosition()));
}

Routine GameBoardBannerAnimator::AnimateOut() {
    const Ref<GameBoardBannerAnimator> self = *this;
    waitFiber_.Terminate();
    // If the banner is already leaving, this joins that slide instead of starting it again.
    if (animateOutFiber_.IsTerminated())
        animateOutFiber_.Start(MoveTo(hiddenLocation_->WorldPosition()));
    while (self && !animateOutFiber_.IsTerminated()) co_yield NextStep;
}
