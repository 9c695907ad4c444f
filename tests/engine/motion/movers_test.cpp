#include "engine/motion/movers.h"

#include "engine/node/node_tree.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>

namespace {
struct Movers : testing::Test {
    Movers() { frameClock = {}; }

    void Run(float seconds, float step = 0.125f) {
        frameClock.step = step;
        for (float at = 0; at < seconds; at += step) {
            frameClock.time += step;
            tree.Update();
        }
    }

    NodeTree tree;
    Node& node = tree.AddScene("Scene").AddChild("Node");
};
}  // namespace

TEST_F(Movers, BouncesAsOftenAsAskedAndThenRests) {
    node.position = {3, 4, 0};
    auto& bounce = node.Add<BounceAnimation>();
    bounce.endless = false;
    bounce.axis = {0, 10, 0};
    bounce.delay = 1;
    Run(1);
    EXPECT_EQ(node.position.y, 4) << "not before its delay is over";
    Run(0.625f);
    EXPECT_NEAR(node.position.y, 14, 0.001f);
    Run(1.25f);
    EXPECT_GT(node.position.y, 4);
    Run(0.125f);
    EXPECT_EQ(node.position, Vector3(3, 4, 0));
    Run(1);
    EXPECT_EQ(node.position, Vector3(3, 4, 0));

    bounce.endless = true;
    bounce.frequency = 0;
    Run(0.5f);
    EXPECT_EQ(node.position.y, 4);
    bounce.frequency = 1;
    node.rotation = Quaternion::FromAngles({0, 0, 90});
    Run(0.625f);
    EXPECT_NEAR(node.position.x, -7, 0.001f) << "along its own axis";
}

TEST_F(Movers, StepRotatorRoundsHalfToEven) {
    auto& hand = node.Add<StepRotator>();
    hand.speed = 15;
    for (const float shown : {0, 30, 60, 60, 60, 90}) {
        Run(1, 1);
        EXPECT_NEAR(node.rotation.Angles().z, shown, 0.01f);
    }
    hand.steps = 0;
    Run(1, 1);
    EXPECT_NEAR(node.rotation.Angles().z, 105, 0.01f);
}

TEST_F(Movers, GoOnAfterWeeks) {
    auto& hand = node.Add<StepRotator>();
    hand.speed = -6;
    hand.steps = 60;
    Node& pulsating = node.Parent()->AddChild("Pulsating");
    pulsating.Add<ScalePulsator>();
    Node& bouncing = node.Parent()->AddChild("Bouncing");
    bouncing.Add<BounceAnimation>();
    Run(3e6f, 1e6f);
    Run(0.25f, 1 / 64.0f);
    EXPECT_NEAR(pulsating.scale.x, 1.2f, 0.001f);
    Run(0.265625f, 1 / 64.0f);
    EXPECT_NEAR(bouncing.position.y, 1, 0.001f);
    Run(14.484375f, 1 / 64.0f);
    EXPECT_NEAR(node.rotation.Angles().z, -90, 0.01f);
}

TEST_F(Movers, TurnsAboutItsOwnAxes) {
    node.Parent()->rotation = Quaternion::FromAngles({0, 90, 0});
    auto& rotation = node.Add<RotationAnimation>();
    Run(1);
    rotation.localSpace = true;
    Run(1);
    EXPECT_GT(Similarity(node.rotation, Quaternion::FromAngles({0, 0, 60})), 0.9999f);
}

TEST_F(Movers, PulsatesAndGetsItsSizeBack) {
    node.scale = {2, 2, 2};
    auto& pulsator = node.Add<ScalePulsator>();
    Run(0.375f);
    EXPECT_NEAR(node.scale.x, 2.4f, 0.001f) << "largest after a quarter of a pulse";
    EXPECT_EQ(node.scale.z, 2);
    pulsator.SetEnabled(false);
    EXPECT_EQ(node.scale, Vector3(2, 2, 2));

    pulsator.timeDomain = TimeDomain::TimeSinceLevelLoaded;
    pulsator.SetEnabled(true);
    Node& late = node.Parent()->AddChild("Late");
    late.Add<ScalePulsator>().timeDomain = TimeDomain::TimeSinceLevelLoaded;
    Run(0.25f);
    EXPECT_NEAR(node.scale.x, 2 * late.scale.x, 0.0001f);
}

TEST_F(Movers, FloatsOnlyAfterItHasStoodStill) {
    node.position = {1, 1, 0};
    auto& floating = node.Add<FloatingObjectAnimator>();
    floating.moveRange = {1, 2};
    floating.rotationRange = {10, 20};
    floating.rotationAxis = {0, 0, 1};
    Run(0.01f, 0.01f);
    EXPECT_NEAR(node.position.y, 1, 0.03f);
    EXPECT_NEAR(node.rotation.Angles().z, 0, 0.3f);
    Run(1);
    float lowest = 10, highest = 0;
    for (int i = 0; i < 100; ++i) {
        Run(0.1f, 0.1f);
        lowest = std::min(lowest, node.position.y);
        highest = std::max(highest, node.position.y);
        EXPECT_GE(node.rotation.Angles().z, 9.99f);
    }
    EXPECT_NEAR(lowest, 2, 0.05f);
    EXPECT_NEAR(highest, 3, 0.01f);
}
