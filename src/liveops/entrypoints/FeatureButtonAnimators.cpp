/*
 * Plays the feedback on a side button: a bounce, and tokens that pop out, pause and fly to a
 * destination while they fade. Each animator has a fiber for its routine and doesn't start it
 * again while that fiber is busy. The flying tokens animator starts a plain token, then runs the
 * labelled one inside its own routine. Clean-up is queued with OnExit, so an animation that's cut
 * short still leaves its nodes restored or hidden.
 */
#include "FeatureButtonAnimators.h"

#include "engine/canvas/groups.h"
#include "engine/canvas/text.h"
#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "ui/flights/TransformMoveUtility.h"

// ---------------------------------------------------------------- the button
void FeatureButtonBounceAnimator::Members(MemberList& m) {
    m("button", buttonTransform_);
    m("curve", bounceAnimationCurve_, "0 is the normal size, 1 is twice as large");
    m("duration", bounceAnimationDuration_);
    m("delay", delayBetweenFlyAndBounce_);
}

void FeatureButtonBounceAnimator::Animate() {
    // A second bounce would read the enlarged scale as the normal one and leave the button at that
    // size.
    if (!IsRunning()) animationFiber_.Start(Bounce());
}

Routine FeatureButtonBounceAnimator::Bounce() const {
    const Vector3 scale = buttonTransform_->scale;
    co_yield FiberHelper::Wait(delayBetweenFlyAndBounce_);
    // Queued only after the wait, as nothing has changed before it. The button and its scale are
    // captured by value, so the clean-up doesn't need the animator, and the check covers a button
    // that's gone by then.
    co_yield OnExit([button = buttonTransform_, scale] {
        if (button) button->scale = scale;
    });
    // The curve is relative to the button's own scale: if that's 1.5, a curve value of 1 means 3.
    co_yield FiberAnimation::ScaleTransform(buttonTransform_, scale, scale * 2,
                                            bounceAnimationCurve_, bounceAnimationDuration_);
}

// ---------------------------------------------------------------- a token
void FeatureButtonTokenVisualAnimator::Members(MemberList& m) {
    m("origin", origin_);
    m("popsOutTo", moveInPosition_);
    m("bendsTo", bezierPoint_);
    m("destination", destination_);
    m("token", tokenVisuals_);
    m("group", canvasGroup_);
    m("popOut", moveInAnimationCurve_);
    m("grow", spawnScaleAnimationCurve_);
    m("fly", moveAnimationsCurve_);
    m("fade", fadeAnimationCurve_);
    m("popOutDuration", spawnDuration_);
    m("flyDuration", moveDuration_);
    m("delay", delayBeforeMove_, "Before it pops out, and again before it flies");
}

void FeatureButtonTokenVisualAnimator::Animate() {
    if (animationFiber_.IsTerminated()) animationFiber_.Start(RunAnimation());
}

// Leaves the fiber to the caller, so the check in Animate doesn't apply here. RunWhile ends the
// flight once the animator is destroyed.
Routine FeatureButtonTokenVisualAnimator::RunAnimation() const {
    return FiberHelper::RunWhile(Fly(*this), [self = Self(*this)] { return bool(self); });
}

// Static with a Ref, because a member coroutine would keep a plain this pointer that can outlive
// the animator.
Routine FeatureButtonTokenVisualAnimator::Fly(Self self) {
    co_yield FiberHelper::Wait(self->delayBeforeMove_);
    co_yield OnExit([self] {
        if (self) self->Show(false);
    });
    // Shrunk before it's shown, or the token would appear at the full size that the previous
    // flight left it with.
    self->tokenVisuals_->scale = {};
    self->Show(true);
    co_yield self->PopOut();
    co_yield FiberHelper::Wait(self->delayBeforeMove_);
    co_yield self->FlyToDestination();
}

void FeatureButtonTokenVisualAnimator::Show(bool shown) const {
    // The flight fades the group, so the alpha has to be reset before the token can be seen again.
    canvasGroup_->alpha = 1;
    tokenVisuals_->SetActive(shown);
}

Routine FeatureButtonTokenVisualAnimator::PopOut() const {
    return FiberHelper::RunParallel(
        {FiberAnimation::ScaleTransform(tokenVisuals_, {}, {1, 1, 1}, spawnScaleAnimationCurve_,
                                        spawnDuration_),
         FiberAnimation::MoveTransform(tokenVisuals_, origin_->WorldPosition(),
                                       moveInPosition_->WorldPosition(), moveInAnimationCurve_,
                                       spawnDuration_)});
}

// Not a coroutine: the points are read when it's called, after the second delay, and stay fixed
// even if the button moves during the flight. The path starts where PopOut ended, and the move and
// the fade share one duration so that they finish together.
Routine FeatureButtonTokenVisualAnimator::FlyToDestination() const {
    QuadraticBezier way;
    way.animationCurve = moveAnimationsCurve_;
    way.startPoint = moveInPosition_->WorldPosition();
    way.intermediatePoint = bezierPoint_->WorldPosition();
    way.endPoint = destination_->WorldPosition();
    return FiberHelper::RunParallel(
        {TransformMoveUtility::MoveOnQuadraticBezierCurve(tokenVisuals_, way, moveDuration_),
         FiberAnimation::Animate(moveDuration_, [group = canvasGroup_, fade = fadeAnimationCurve_](
                                                    float part) { group->alpha = fade(part); })});
}

void FeatureButtonTokenLabelAnimator::Members(MemberList& m) {
    FeatureButtonTokenVisualAnimator::Members(m);
    m("amount", amountOfTokens_);
}

void FeatureButtonTokenLabelAnimator::SetAmount(int amount) const {
    amountOfTokens_->Set(Format("+ {0}", amount));
}

// ---------------------------------------------------------------- a token, then the amount
void FeatureButtonFlyingTokensAnimator::Members(MemberList& m) {
    m("token", tokenAnimator_);
    m("label", labelAnimator_);
    m("delay", delayBetweenAnimations_);
}

void FeatureButtonFlyingTokensAnimator::Initialize(int tokensGiven) const {
    labelAnimator_->SetAmount(tokensGiven);
}

void FeatureButtonFlyingTokensAnimator::Animate(int tokensGiven) {
    // Comes before the check, so a call during a flight still updates the label.
    Initialize(tokensGiven);
    if (animationFiber_.IsTerminated()) animationFiber_.Start(AnimateTokens(tokensGiven));
}

Routine FeatureButtonFlyingTokensAnimator::AnimateTokens(int tokensGiven) const {
    Initialize(tokensGiven);
    return FiberHelper::RunWhile(Fly(*this), [self = Self(*this)] { return bool(self); });
}

Routine FeatureButtonFlyingTokensAnimator::Fly(Self self) {
    // Runs on the token's own fiber and isn't awaited, so the delay counts from the token's start.
    // With a delay of 0.2 the label's routine begins 0.2 seconds later, even if the token is still
    // flying.
    self->tokenAnimator_->Animate();
    co_yield FiberHelper::Wait(self->delayBetweenAnimations_);
    co_yield self->labelAnimator_->RunAnimation();
}
