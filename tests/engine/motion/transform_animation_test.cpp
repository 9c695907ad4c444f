#include "engine/motion/transform_animation.h"

#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

struct TransformAnimation : testing::Test {
    TransformAnimation() {
        FiberCtrl::Begin();
        frameClock.step = 0.1f;
    }

    void Play(Routine routine, int steps) {
        fiber.Start(std::move(routine));
        for (int i = 0; i < steps; ++i) fiber.Step();
    }

    NodeTree tree;
    Node& node = tree.AddScene("Scene").AddChild("Node");
    Fiber fiber{FiberBucket::Manual};
    const Curve curve = Curve::Linear(0, 0, 1, 1);
};

TEST_F(TransformAnimation, GoesFromOneStateToTheOther) {
    Play(FiberAnimation::MoveLocalTransform(node, {0, 0, 0}, {10, 0, 0}, curve, 1), 6);
    EXPECT_NEAR(node.position.x, 5, 0.01f);
    Play(FiberAnimation::ScaleTransform(node, {1, 1, 1}, {3, 3, 3}, curve, 1), 20);
    EXPECT_EQ(node.scale, (Vector3{3, 3, 3}));
    EXPECT_TRUE(fiber.IsTerminated());
    Play(FiberAnimation::RotateTransform(node, Vector3(), Vector3(0, 0, 90), curve, 1), 20);
    EXPECT_EQ(node.rotation, Quaternion::FromAngles({0, 0, 90}));
}

TEST_F(TransformAnimation, AShakeEndsWhereItBegan) {
    node.position = {4, 5, 0};
    Play(FiberAnimation::ShakeDecreasingLocalPosition(node, 1, 3, 20, 0), 4);
    EXPECT_NE(node.position, (Vector3{4, 5, 0}));
    fiber.Terminate();
    EXPECT_EQ(node.position, (Vector3{4, 5, 0}));
}

TEST_F(TransformAnimation, EndsQuietlyWithItsNode) {
    Play(FiberAnimation::MoveTransform(node, {}, {1, 0, 0}, curve, 1), 2);
    node.Destroy();
    tree.DeleteDestroyed();
    for (int i = 0; i < 20; ++i) fiber.Step();
    EXPECT_TRUE(fiber.IsTerminated());
}
