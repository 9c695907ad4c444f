#include "FigureGoalPieces.h"

#include "ColorableAnimatingGoalPiece.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/flights/TransformMoveUtility.h"

void FigureGoalPiece::Members(MemberList& m) {
    m("skelda", skelda_);
    m("bezierData", bezierData_);
    m("visualPivot", visualPivot_);
    m("configuration", configuration_);
    m("startLocalPosition", startLocalPosition_);
    m("endLocalPosition", endLocalPosition_);
    m("localPositionDurationMultiplier", localPositionDurationMultiplier_);
}

void FigureGoalPiece::Initialize(MatchColors) {
    skelda_->Owner().position = startLocalPosition_;
    skelda_->ResetPose();
}

// Like all icons, it flies in the panel's own coordinates.
float FigureGoalPiece::BeginFlight(Vector3 from, Vector3 to, Vector2 goalSize) {
    const Matrix toPanel = Owner().Parent()->WorldMatrix().Inverse();
    const Vector3 start = toPanel(from), end = toPanel(to);
    visualPivot_->GetRectangle().SetSize(goalSize);
    Owner().position = start;
    bezierData_->SetControlPoints(start, end);
    return configuration_->FlightTime(Length(Vector2(end) - Vector2(start)));
}

void FigureGoalPiece::SetGoal(Vector3 to) {
    bezierData_->SetControlPoints(bezierData_->StartPoint(),
                                  Owner().Parent()->WorldMatrix().Inverse()(to));
}

// If seconds is 0, sets the end value at once.
static Routine AnimateValue(float seconds, std::function<void(float)> set) {
    if (seconds > 0) return FiberAnimation::Animate(seconds, std::move(set));
    set(1);
    return {};
}

Routine FigureGoalPiece::MoveAlongPath(float seconds) {
    return AnimateValue(seconds, [piece = Ref(*this)](float part) {
        if (piece)
            piece->Owner().position =
                TransformMoveUtility::CubicBezierInterpolation(part, *piece->bezierData_);
    });
}

Routine FigureGoalPiece::MoveLocalSkeldaPosition(float seconds) {
    return AnimateValue(seconds, [piece = Ref(*this)](float part) {
        if (piece)
            piece->skelda_->Owner().position =
                piece->startLocalPosition_ +
                (piece->endLocalPosition_ - piece->startLocalPosition_) * part;
    });
}

// ---------------------------------------------------------------- items from the bottom
void VisualAnimatingDropperGoalPiece::Members(MemberList& m) {
    FigureGoalPiece::Members(m);
    m("moveToGoalAnimation", moveToGoalAnimation_);
    m("delayAfterStartingAnimation", delayAfterStartingAnimation_);
}

Routine VisualAnimatingDropperGoalPiece::Animate(Vector3 from, Vector3 to, Vector2 goalSize,
                                                 float delay) {
    const float seconds = BeginFlight(from, to, goalSize);
    skelda_->Play(0, moveToGoalAnimation_, Loop::No);
    const Ref<Node> icon = Owner();  // the panel may be destroyed meanwhile
    co_yield FiberHelper::Wait(delayAfterStartingAnimation_);
    if (!icon) co_return;
    co_yield FiberHelper::RunParallel(
        {MoveAlongPath(delay + seconds * localPositionDurationMultiplier_),
         MoveLocalSkeldaPosition(seconds)});
}

// ---------------------------------------------------------------- items from collectors
void VisualAnimationLimitedCollectorGoalPiece::Members(MemberList& m) {
    FigureGoalPiece::Members(m);
    m("appearAnimation", appearAnimation_);
    m("moveAnimation", moveAnimation_);
}

Routine VisualAnimationLimitedCollectorGoalPiece::Animate(Vector3 from, Vector3 to,
                                                          Vector2 goalSize, float delay) {
    const float seconds = BeginFlight(from, to, goalSize);
    const auto appearing = skelda_->Play(0, appearAnimation_, Loop::No);
    const Ref<Node> icon = Owner();
    while (icon && !appearing->IsOver()) co_yield NextStep;
    if (!icon) co_return;
    skelda_->Play(0, moveAnimation_, Loop::No);
    const float flight = delay + seconds * localPositionDurationMultiplier_;
    co_yield FiberHelper::RunParallel({MoveAlongPath(flight), MoveLocalSkeldaPosition(flight)});
}
