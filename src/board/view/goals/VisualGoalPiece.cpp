#include "VisualGoalPiece.h"

#include "engine/canvas/image.h"
#include "engine/draw/picture.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/toolkit/TransformMoveUtility.h"

#include <algorithm>

void GoalFlight::Members(MemberList& m) {
    m("scaleCurve", scaleCurve);
    m("shadowOffsetCurve", shadowOffsetCurve);
    m("shadowLocalOffsetPosition", shadowLocalOffsetPosition);
    m("moveDuration", moveDuration);
    m("baseDistanceForDurationCalculation", baseDistanceForDurationCalculation);
    m("minDurationMultiplier", minDurationMultiplier);
    m("maxDurationMultiplier", maxDurationMultiplier);
}

void VisualGoalPiece::Members(MemberList& m) {
    m("icon", icon_);
    m("shadow", shadow_);
    m("scaleContainer", scaleContainer_);
    m("flight", flight_);
    m("path", path_);
    m("picture", picture_);
    pictures_.Members(m);
}

void VisualGoalPiece::Initialize(MatchColors colors) {
    const Picture* const own = pictures_.Of(colors);
    icon_->picture = shadow_->picture = own ? own : picture_;
    shadow_->Owner().SetActive(false);
}

Routine VisualGoalPiece::Animate(Vector3 from, Vector3 to, Vector2 size, float delay) {
    const GoalFlight& flight = *flight_;
    Owner().GetRectangle().SetSize(size);
    const float share =
        Length(Vector2(to) - Vector2(from)) / flight.baseDistanceForDurationCalculation;
    const float duration = flight.moveDuration * std::clamp(share, flight.minDurationMultiplier,
                                                            flight.maxDurationMultiplier) +
                           delay;
    path_->SetControlPoints(from, to);
    shadow_->Owner().SetActive(true);

    const auto grow = [node = scaleContainer_](float part) {
        if (node) node->scale = {part, part, 1};
    };
    const auto lift = [node = Ref<Node>(shadow_->Owner()),
                       offset = flight.shadowLocalOffsetPosition](float part) {
        if (node) node->position = offset * part;
    };
    co_yield FiberHelper::RunParallel(
        {TransformMoveUtility::MoveOnCubicBezierCurve(Owner(), *path_, duration),
         FiberAnimation::Animate(duration, flight.scaleCurve, grow),
         FiberAnimation::Animate(duration, flight.shadowOffsetCurve, lift)});
}
