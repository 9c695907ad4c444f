/*
 * Builds the routines that fade, play, move or scale a part of a view. The straight movements
 * share MoveBetween, which follows its pivots while they move. The curved ones share Fly, whose
 * end points are fixed when the flight is made. The variant with scaling must store its initial
 * values before it first moves or scales anything, since its places and sizes are worked out from
 * them.
 */
#include "ElementAnimations.h"

#include "engine/canvas/canvas.h"
#include "engine/motion/skelda_extensions.h"
#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "ui/flights/TransformMoveUtility.h"
#include "ui/views/effects/UIFadeUtility.h"

#include <algorithm>

// ---------------------------------------------------------------- fades
void AlphaAnimator::Members(MemberList& m) {
    BaseElementAnimation::Members(m);
    m("graphics", graphics_);
    m("fadeIn", fadeIn_);
    m("fadeOut", fadeOut_);
}

Routine AlphaAnimator::AnimateIn() {
    return UIFadeUtility::FadeAlpha(graphics_, 0, 1, duration_, fadeIn_);
}
// The bounds are the same as for AnimateIn, so the direction comes from fadeOut_ alone. Passing 1
// and 0 here would turn the fade round.
Routine AlphaAnimator::AnimateOut() {
    return UIFadeUtility::FadeAlpha(graphics_, 0, 1, duration_, fadeOut_);
}

void CanvasGroupAlphaAnimator::Members(MemberList& m) {
    BaseElementAnimation::Members(m);
    m("group", group_);
    m("fadeIn", fadeIn_);
    m("fadeOut", fadeOut_);
}

Routine CanvasGroupAlphaAnimator::AnimateIn() {
    return UIFadeUtility::FadeCanvasGroup(group_, 0, 1, duration_, fadeIn_);
}
Routine CanvasGroupAlphaAnimator::AnimateOut() {
    return UIFadeUtility::FadeCanvasGroup(group_, 1, 0, duration_, fadeOut_);
}

// ---------------------------------------------------------------- figures
void SkeldaElementAnimation::Members(MemberList& m) {
    BaseElementAnimation::Members(m);
    m("skelda", skelda_);
    m("animationIn", animationIn_);
    m("animationOut", animationOut_);
    m("amountOfTimeToWaitForIn", amountOfTimeToWaitForIn_);
    m("amountOfTimeToWaitForOut", amountOfTimeToWaitForOut_);
}

// A missing figure or animation ends the routine before the wait, so the caller goes on without a
// delay. Otherwise the wait lasts the given seconds and doesn't look at the animation's own end.
static Routine PlayFor(Ref<Figure> figure, std::string animation, float seconds) {
    if (!figure || animation.empty() || !SkeldaExtensions::HasAnimation(*figure, animation))
        co_return;
    SkeldaExtensions::PlayAnimation(*figure, 0, animation, Loop::No, ForceUpdate::No);
    co_yield FiberHelper::Wait(seconds);
}

Routine SkeldaElementAnimation::AnimateIn() {
    return PlayFor(skelda_, animationIn_, amountOfTimeToWaitForIn_);
}
Routine SkeldaElementAnimation::AnimateOut() {
    return PlayFor(skelda_, animationOut_, amountOfTimeToWaitForOut_);
}

// ---------------------------------------------------------------- straight movements
void BaseTransformAnimation::Members(MemberList& m) {
    BaseElementAnimation::Members(m);
    m("toAnimate", toAnimate_);
    m("curveIn", curveIn_);
    m("curveOut", curveOut_);
}

// Takes its arguments by value, because the routine needs them across its yields. If a node or
// pivot is gone during a step, the movement stops where it is.
static Routine MoveBetween(Ref<Node> node, Ref<Node> from, Ref<Node> to, Curve curve,
                           float duration) {
    for (float time = 0; time < duration; time += frameClock.step) {
        if (!node || !from || !to) co_return;
        const float part = std::clamp(curve.EasedAt(time / duration), 0.0f, 1.0f);
        // Both positions are read again in each step, so the path follows moving pivots. The clamp
        // above keeps a curve that overshoots from carrying the node past them.
        node->SetWorldPosition(LerpNoClamp(from->WorldPosition(), to->WorldPosition(), part));
        co_yield NextStep;
    }
    // The loop ends before the progress reaches 1: with a duration of 1 and steps of 0.25, its
    // last value is 0.75. This puts the node exactly on the goal, and also does the whole movement
    // if the duration is 0.
    if (node && to) node->SetWorldPosition(to->WorldPosition());
}

Routine PivotAnimation::MoveStraight(Ref<Node> from, Ref<Node> to, Curve curve,
                                     float duration) const {
    return MoveBetween(toAnimate_, std::move(from), std::move(to), std::move(curve), duration);
}

void TwoWayAnimation::Members(MemberList& m) {
    BaseTransformAnimation::Members(m);
    m("pivotIn", pivotIn_);
    m("pivotOut", pivotOut_);
    m("overrideDurationIn", overrideDurationIn_);
    m("overrideDurationOut", overrideDurationOut_);
}

Routine SimplePositionAnimation::AnimateIn() {
    return MoveStraight(pivotOut_, pivotIn_, curveIn_, DurationIn());
}
Routine SimplePositionAnimation::AnimateOut() {
    return MoveStraight(pivotIn_, pivotOut_, curveOut_, DurationOut());
}

void PreGameBoosterAnimation::Members(MemberList& m) {
    BaseTransformAnimation::Members(m);
    m("pivotFrom", pivotFrom_);
    // This is the field that TwoWayAnimation lists as "pivotIn". Here it has another name.
    m("pivot", pivotIn_);
    m("pivotOut", pivotOut_);
}

Routine PreGameBoosterAnimation::AnimateIn() {
    return MoveStraight(pivotFrom_, pivotIn_, curveIn_, duration_);
}
Routine PreGameBoosterAnimation::AnimateOut() {
    return MoveStraight(pivotIn_, pivotOut_, curveOut_, duration_);
}

// ---------------------------------------------------------------- curved movements
void CurvedPositionAnimation::Members(MemberList& m) {
    TwoWayAnimation::Members(m);
    m("curveMidPointDirection", curveMidPointDirection_);
    m("curveMidpointWeight", curveMidpointWeight_);
}

// Copies the node and the bend settings into the static routine, which then needs nothing from the
// component.
Routine CurvedPositionAnimation::Fly(Flight flight) const {
    return Fly(toAnimate_, curveMidPointDirection_, curveMidpointWeight_, std::move(flight));
}

Routine CurvedPositionAnimation::Fly(Ref<Node> node, Vector3 direction, float weight,
                                     Flight flight) {
    QuadraticMidPointBezier bow;
    bow.animationCurve = flight.curve;
    bow.startPoint = flight.from;
    bow.endPoint = flight.to;
    const float length = Length(direction);
    // A direction that is almost zero is replaced, because dividing by its length would give
    // useless values.
    bow.SetIntermediateMidPointWithDirection(weight,
                                             length > 1e-5f ? direction / length : Vector3());
    for (float time = 0; time < flight.duration && node; time += frameClock.step) {
        // Not clamped, unlike in MoveBetween: what the curve returns goes to the path and to
        // onProgress as it is.
        const float part = flight.curve.EasedAt(time / flight.duration);
        node->SetWorldPosition(TransformMoveUtility::QuadraticBezierInterpolation(part, bow));
        if (flight.onProgress) flight.onProgress(part);
        co_yield NextStep;
    }
    if (node) node->SetWorldPosition(flight.to);
}

static void PlaceAt(const Ref<Node>& node, const Ref<Node>& goal) {
    if (node && goal) node->SetWorldPosition(goal->WorldPosition());
}

// The goal may move during the flight, so these put the node on it at the end.
Routine CurvedPositionAnimation::AnimateIn() {
    // Local copies, so the step after the flight doesn't read the component's fields again. Both
    // pivots must be set, as their positions are read without a check.
    const Ref<Node> node = toAnimate_, goal = pivotIn_;
    co_yield Fly({pivotOut_->WorldPosition(), goal->WorldPosition(), curveIn_, DurationIn()});
    PlaceAt(node, goal);
}
Routine CurvedPositionAnimation::AnimateOut() {
    const Ref<Node> node = toAnimate_, goal = pivotOut_;
    co_yield Fly({pivotIn_->WorldPosition(), goal->WorldPosition(), curveOut_, DurationOut()});
    PlaceAt(node, goal);
}

// ---------------------------------------------------------------- curved movements with scaling
void CurvedPositionWithScaleAnimation::Members(MemberList& m) {
    CurvedPositionAnimation::Members(m);
    m("useStartPositionAsPivotIn", useStartPositionAsPivotIn_);
    m("useStartPositionAsPivotOut", useStartPositionAsPivotOut_);
    m("reparentTo", reparentTo_);
    m("toScale", toScale_);
    m("scaleInCurve", scaleInCurve_);
    m("scaleOutCurve", scaleOutCurve_);
}

void CurvedPositionWithScaleAnimation::KeepInitialValues() {
    // Only the first call stores anything. Later calls may come when the node is already moved or
    // scaled, and would take those values for the initial ones.
    if (std::exchange(initialValuesSet_, true)) return;
    initialScale_ = toScale_->scale;
    initialPosition_ = toAnimate_->WorldPosition();
}

void CurvedPositionWithScaleAnimation::LeaveParent() {
    const Canvas* const canvas = FindTopCanvas(*toAnimate_);
    // The chosen parent comes first, then the owner of the topmost canvas. With neither, the node
    // stays where it is.
    Node* const parent = reparentTo_ ? reparentTo_.Get() : canvas ? &canvas->Owner() : nullptr;
    // Skipped if the node is already there, as on later flights. Keeping the world transform
    // prevents a jump on screen.
    if (parent && parent != toAnimate_->Parent())
        toAnimate_->SetParent(*parent, KeepWorldTransform::Yes);
}

Vector3 CurvedPositionWithScaleAnimation::PlaceIn() const {
    // The pivot is only read if the flag is off, so a flight from or to the start position doesn't
    // need that pivot.
    return useStartPositionAsPivotIn_ ? initialPosition_ : pivotIn_->WorldPosition();
}
Vector3 CurvedPositionWithScaleAnimation::PlaceOut() const {
    return useStartPositionAsPivotOut_ ? initialPosition_ : pivotOut_->WorldPosition();
}

// The callback holds copies, so initialScale_ must be stored before this is called. The curve is a
// factor on that size: 2 with a curve value of 0.5 gives 1.
std::function<void(float)> CurvedPositionWithScaleAnimation::ScaleBy(const Curve& curve) const {
    return [node = toScale_, size = initialScale_, curve](float part) {
        if (node) node->scale = size * curve(part);
    };
}

Routine CurvedPositionWithScaleAnimation::AnimateIn() {
    KeepInitialValues();
    LeaveParent();
    // Both places are worked out once, before the flight. Unlike in the base class, no step
    // afterwards moves the node to where a pivot has gone since.
    co_yield Fly({PlaceOut(), PlaceIn(), curveIn_, DurationIn(), ScaleBy(scaleInCurve_)});
}
Routine CurvedPositionWithScaleAnimation::AnimateOut() {
    KeepInitialValues();
    LeaveParent();
    co_yield Fly({PlaceIn(), PlaceOut(), curveOut_, DurationOut(), ScaleBy(scaleOutCurve_)});
}

void CurvedPositionWithScaleAnimation::SetInstantIn() {
    // Must come before the move, or the pivot's place would be stored as the initial position.
    KeepInitialValues();
    CurvedPositionAnimation::SetInstantIn();
    ScaleBy(scaleInCurve_)(1);
}
void CurvedPositionWithScaleAnimation::SetInstantOut() {
    KeepInitialValues();
    CurvedPositionAnimation::SetInstantOut();
    // Also 1, not 0: both scale curves are read by progress, so the end of scaleOutCurve_ gives
    // the hidden size.
    ScaleBy(scaleOutCurve_)(1);
}

// ---------------------------------------------------------------- scaling
void SimpleScaleAnimation::Members(MemberList& m) {
    BaseTransformAnimation::Members(m);
    m("scaleIn", scaleIn_);
    m("scaleOut", scaleOut_);
}

Routine SimpleScaleAnimation::AnimateIn() {
    // Runs from the hidden scale to the shown one; AnimateOut swaps the two.
    return FiberAnimation::ScaleTransform(toAnimate_, scaleOut_, scaleIn_, curveIn_, duration_);
}
Routine SimpleScaleAnimation::AnimateOut() {
    return FiberAnimation::ScaleTransform(toAnimate_, scaleIn_, scaleOut_, curveOut_, duration_);
}
