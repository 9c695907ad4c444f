/*
 * Checks curve points against values worked out by hand, then steps a flight by hand through a
 * fixed frame time. The flight reads the global frameClock, so the test sets its step first and
 * puts it back to 0 at the end.
 */
#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber.h"
#include "foundation/time/clock.h"
#include "ui/flights/TransformMoveUtility.h"

#include <gtest/gtest.h>

namespace {
void ExpectNear(Vector3 found, Vector3 expected) {
    EXPECT_LT(Length(found - expected), 1e-4f) << found.x << ' ' << found.y << ' ' << found.z;
}
}  // namespace

TEST(Bezier, CurvesGoThroughTheirEndsAndReadTheirEasingOverItsLength) {
    QuadraticMidPointBezier curve;
    curve.endPoint = {10, 0, 0};
    curve.intermediatePoint = {5, 10, 0};
    // Halfway, the middle point weighs 0.5 and the end 0.25: x is 2.5 + 2.5 and y is 5.
    ExpectNear(TransformMoveUtility::QuadraticBezierInterpolation(0.5f, curve), {5, 5, 0});
    // This easing is 2 long, so 0.5 reads it at 1, where it gives 0.5 again.
    curve.animationCurve = Curve::Linear(0, 0, 2, 1);
    ExpectNear(TransformMoveUtility::QuadraticBezierInterpolation(0.5f, curve), {5, 5, 0});
    // The point lies halfway to the end, moved sideways by 0.5 of the distance: 5 along, 5 across.
    // Without a distance it stays at zero.
    curve.SetIntermediateMidPoint(0.5f);
    ExpectNear(curve.intermediatePoint, {5, -5, 0});
    curve.endPoint = {0, 10, 0};
    curve.SetIntermediateMidPoint(0.5f);
    ExpectNear(curve.intermediatePoint, {5, 5, 0});
    curve.endPoint = {};
    curve.SetIntermediateMidPoint(0.5f);
    ExpectNear(curve.intermediatePoint, {});
}

TEST(Bezier, FlightsStopIfTheirNodeIsDestroyed) {
    NodeTree tree;
    Node& node = tree.CurrentScene().AddChild("star");
    frameClock.step = 0.25f;
    Fiber fiber(TransformMoveUtility::MoveFromToWorld(node, {}, {8, 0, 0}, {}, 1),
                FiberBucket::Manual);
    // The first step shows the start, so four steps reach 0.75 of the way, 6 of 8. The fifth ends
    // the flight.
    for (int i = 0; i < 4; ++i) EXPECT_TRUE(fiber.Step());
    EXPECT_EQ(node.position, Vector3(6, 0, 0));
    EXPECT_FALSE(fiber.Step());
    fiber.Start(TransformMoveUtility::MoveFromToLocal(node, {}, {8, 0, 0}, {}, 1));
    fiber.Step();
    node.Destroy();
    EXPECT_FALSE(fiber.Step());
    frameClock.step = 0;
}
