/*
 * Moves a node along a quadratic curve over time. For a fixed end the curve is built once and
 * handed to TransformMoveUtility; for a node as the end it's rebuilt in each step from the
 * target's current position.
 */
#include "RewardEffectsUtility.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "ui/flights/TransformMoveUtility.h"
#include "ui/flights/ViewCoordinates.h"

Routine RewardEffectsUtility::MoveToUsingQuadraticBezier(Ref<Node> toAnimate, Vector3 start,
                                                         Vector3 end, Curve curve, float duration,
                                                         float delay,
                                                         bool reverseIntermediatePoint) {
    if (!toAnimate) co_return;
    toAnimate->SetWorldPosition(start);
    co_yield FiberHelper::Wait(delay);
    QuadraticBezier bow;
    bow.animationCurve = std::move(curve);
    bow.startPoint = start;
    // From (0, 0) to (10, 6) the curve bends towards (10, 0), or towards (0, 6) if reversed.
    bow.intermediatePoint =
        reverseIntermediatePoint ? Vector3(start.x, end.y, end.z) : Vector3(end.x, start.y, end.z);
    bow.endPoint = end;
    co_yield TransformMoveUtility::MoveOnQuadraticBezierCurve(toAnimate, bow, duration);
}

Routine RewardEffectsUtility::MoveTowardsUsingQuadraticBezier(Ref<Node> toAnimate, Vector3 start,
                                                              Ref<Node> end, Curve curve,
                                                              float duration, float delay,
                                                              bool reverseIntermediatePoint) {
    if (!toAnimate) co_return;
    QuadraticBezier bow;
    bow.animationCurve = std::move(curve);
    // If the target is already gone at the first step, all points coincide and the icon stays at
    // its start.
    bow.startPoint = bow.endPoint = start;
    const auto follow = [&](float part) {
        if (end) bow.endPoint = ViewCoordinates::WorldPositionOn(*toAnimate->Parent(), *end);
        bow.intermediatePoint = reverseIntermediatePoint
                                    ? Vector3(start.x, bow.endPoint.y, start.z)
                                    : Vector3(bow.endPoint.x, start.y, start.z);
        toAnimate->SetWorldPosition(TransformMoveUtility::QuadraticBezierInterpolation(part, bow));
    };
    // Puts the icon at its start before the delay, so that it doesn't wait elsewhere.
    follow(0);
    co_yield FiberHelper::Wait(delay);
    for (float elapsed = 0; toAnimate; elapsed += frameClock.step) {
        // With a duration of 0.5 and steps of 0.2 the parts are 0, 0.4, 0.8 and 1. A duration of 0
        // goes straight to 1 without a division.
        follow(elapsed < duration ? elapsed / duration : 1);
        if (elapsed >= duration) co_return;
        co_yield NextStep;
    }
}
