#include "ColorableAnimatingGoalPiece.h"

#include "engine/canvas/image.h"
#include "engine/draw/picture.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "ui/flights/TransformMoveUtility.h"

#include <algorithm>

void ColorableAnimatingGoalPieceConfiguration::Members(MemberList& m) {
    m("scaleCurve", scaleCurve);
    m("shadowOffsetCurve", shadowOffsetCurve);
    m("shadowLocalOffsetPosition", shadowLocalOffsetPosition);
    m("moveDuration", moveDuration);
    m("baseDistanceForDurationCalculation", baseDistanceForDurationCalculation);
    m("minDurationMultiplier", minDurationMultiplier);
    m("maxDurationMultiplier", maxDurationMultiplier);
}

float ColorableAnimatingGoalPieceConfiguration::FlightTime(float distance) const {
    if (baseDistanceForDurationCalculation <= 0) return moveDuration;
    return moveDuration * std::clamp(distance / baseDistanceForDurationCalculation,
                                     minDurationMultiplier, maxDurationMultiplier);
}

void ColorableAnimatingGoalPiece::Members(MemberList& m) {
    m("icon", icon_);
    m("shadow", shadow_);
    m("scaleContainer", scaleContainer_);
    m("configuration", configuration_);
    m("path", path_);
    m("picture", picture_);
    pictures_.Members(m);
}

void ColorableAnimatingGoalPiece::OnCreated() { ownScale_ = Vector2(scaleContainer_->scale); }

void ColorableAnimatingGoalPiece::Initialize(MatchColors colors) {
    const Picture* const own = pictures_.Find(colors);
    icon_->picture = shadow_->picture = own ? own : picture_;
    shadow_->Owner().SetActive(false);
}

// Flies in the panel's own coordinates, because the window may be resized meanwhile.
Routine ColorableAnimatingGoalPiece::Animate(Vector3 from, Vector3 to, Vector2 goalSize,
                                             float delay) {
    const Matrix toPanel = Owner().Parent()->WorldMatrix().Inverse();
    const Vector3 start = toPanel(from), end = toPanel(to);
    Owner().GetRectangle().SetSize(goalSize);
    path_->SetControlPoints(start, end);
    shadow_->Owner().SetActive(true);
    const float distance = Length(Vector2(end) - Vector2(start));
    co_yield FiberAnimation::Animate(configuration_->FlightTime(distance) + delay,
                                     [icon = Ref(*this)](float part) {
                                         if (icon) icon->SetFlightProgress(part);
                                     });
}

void ColorableAnimatingGoalPiece::SetGoal(Vector3 to) {
    path_->SetControlPoints(path_->StartPoint(), Owner().Parent()->WorldMatrix().Inverse()(to));
}

void ColorableAnimatingGoalPiece::SetFlightProgress(float part) {
    const ColorableAnimatingGoalPieceConfiguration& flight = *configuration_;
    Owner().position = TransformMoveUtility::CubicBezierInterpolation(part, *path_);
    scaleContainer_->scale = {ownScale_ * flight.scaleCurve.Eased(part), 1};
    shadow_->Owner().position =
        flight.shadowLocalOffsetPosition * flight.shadowOffsetCurve.Eased(part);
}
