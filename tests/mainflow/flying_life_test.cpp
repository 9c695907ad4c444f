/*
 * Steps an icon's flight by hand on a manual fiber and reads the call log to see when the start
 * and end callbacks ran. The fixture sets the clock step and empties the log before a test, and
 * abandons the fibers before it closes the tree their routines work on.
 */
#include "engine/node/node_tree.h"
#include "foundation/call_log.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "mainflow/FlyingLifeIcon.h"

#include <gtest/gtest.h>

namespace {
struct FlyingLifeTest : testing::Test {
    FlyingLifeTest() {
        FiberCtrl::Begin();
        // With 0.125 s a step, a delay of 0.25 s takes two steps, and one step into the flight the
        // icon is halfway: 8 / 2 = 4 and 16 / 2 = 8.
        frameClock.step = 0.125f;
        TakeLog();
    }
    ~FlyingLifeTest() override {
        FiberCtrl::AbandonAll();
        tree.Close();
    }

    Routine Fly(float delay) {
        return icon.Animate(
            {0, 0}, {8, 16}, delay, 3, [] { AddToLog("started"); }, [] { AddToLog("ended"); });
    }

    NodeTree tree;
    Node& node = tree.CurrentScene().AddChild("Life");
    FlyingLifeIcon& icon = node.Add<FlyingLifeIcon>();  // flies for 0.25 s in a straight line
    Fiber fiber{FiberBucket::Manual};
};
}  // namespace

TEST_F(FlyingLifeTest, IsHiddenUntilItFliesAndStaysWhereItLands) {
    fiber.Start(Fly(0.25f));
    fiber.Step();
    EXPECT_FALSE(node.Active());
    fiber.Step();
    EXPECT_EQ(TakeLog(), "");
    fiber.Step();
    EXPECT_EQ(TakeLog(), "started");
    EXPECT_TRUE(node.Active());
    EXPECT_EQ(node.WorldPosition(), (Vector3{0, 0, 3}));
    fiber.Step();
    EXPECT_EQ(node.WorldPosition(), (Vector3{4, 8, 3}));
    while (fiber.Step()) {
    }
    EXPECT_EQ(node.WorldPosition(), (Vector3{8, 16, 3}));
    EXPECT_EQ(TakeLog(), "ended");
}

TEST_F(FlyingLifeTest, ReportsItsEndHoweverItEnds) {
    fiber.Start(Fly(0));
    fiber.Step();
    EXPECT_EQ(TakeLog(), "started");
    fiber.Terminate();
    EXPECT_EQ(TakeLog(), "ended");

    fiber.Start(Fly(0));
    fiber.Step();
    // The icon is deleted in mid-flight while the fiber still holds its routine, and the end must
    // still be logged.
    node.Destroy();
    tree.DeleteDestroyed();
    while (fiber.Step()) {
    }
    EXPECT_EQ(TakeLog(), "started ended");
}
