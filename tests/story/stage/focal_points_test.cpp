/*
 * Moves a named focal point towards a goal, stepping the fiber by hand in frames of 0.25 s. A
 * point that has no position yet is put on the goal at once, others travel around the origin, and
 * a skip ends the travel on the goal.
 */
#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber.h"
#include "foundation/time/clock.h"
#include "story/cutscenes/stage.h"
#include "story/stage/FocalPoints.h"

#include <gtest/gtest.h>

namespace {
struct FocalPointsTest : testing::Test {
    FocalPointsTest() {
        frameClock.step = 0.25f;
        data.Id = "Sea";
        data.Position = Vector3{0, 0, 4};
        data.Animate = true;
    }

    Fiber Move(ActionRun& run) { return Fiber(move.Run(data, run), FiberBucket::Manual); }
    Vector3 Place() { return points.TryGetFocalPoint("Sea")->Transform()->WorldPosition(); }

    NodeTree tree;
    SceneStage scenes;
    FocalPointRegistry points;
    MoveFocalPointLogic move{points};
    MoveFocalPointActionData data;
};
}  // namespace

TEST_F(FocalPointsTest, MoveOnAnArcAroundTheOrigin) {
    ActionRun run = scenes.RunOf(data);
    EXPECT_FALSE(Move(run).Step()) << "it had no position before";
    EXPECT_EQ(Place(), Vector3(0, 0, 4));

    points.SetFocalPoint("Sea", {2, 0, 0});
    Fiber moving = Move(run);
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(moving.Step());
    // Direction and distance change separately: halfway from 2 to 4 is a distance of 3, at 45
    // degrees, where x equals z. A straight line would give (1, 0, 2), only 2.24 away.
    EXPECT_NEAR(Length(Place()), 3, 0.001f);
    EXPECT_NEAR(Place().x, Place().z, 0.001f);
    for (int i = 0; i < 2; ++i) moving.Step();
    EXPECT_TRUE(moving.IsTerminated());
    EXPECT_EQ(Place(), Vector3(0, 0, 4));
    EXPECT_EQ(points.IterateFocalPoints().size(), 1u);
}

TEST_F(FocalPointsTest, SkipMovesThePointToItsGoal) {
    points.SetFocalPoint("Sea", {0, 0, -4});
    ActionRun run = scenes.RunOf(data);
    Fiber moving = Move(run);
    for (int i = 0; i < 3; ++i) moving.Step();
    EXPECT_EQ(Place(), Vector3(0, 0, 0)) << "straight through the origin";
    move.OnSkip(data, run);
    // The unfinished fiber must end here without pulling the point back from its goal.
    EXPECT_FALSE(moving.Step());
    EXPECT_EQ(Place(), Vector3(0, 0, 4));
}
