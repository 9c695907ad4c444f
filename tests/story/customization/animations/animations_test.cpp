#include "engine/models/model.h"
#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "story/customization/animations/CustomizableAnimations.h"

#include <gtest/gtest.h>

// A sofa with two cushions grows. However the animation ends, the sofa is as before.
TEST(CustomizableAnimations, LeaveModelsAsTheyWere) {
    FiberCtrl::Begin();
    frameClock = {};
    frameClock.step = 0.1f;
    NodeTree tree;
    Node& sofa = tree.Root().AddChild("Sofa");
    Node *const left = &sofa.AddChild("Left"), *const right = &sofa.AddChild("Right");
    for (Node* const one : {left, right}) {
        one->Add<Model>();
        one->scale = {2, 2, 2};
    }
    auto& grows = sofa.AddChild("Grows").Add<ScaleChildTransformAnimation>();
    grows.scaleCurve = Curve::Linear(0, 0, 0.3f, 1);
    grows.delayBetweenObjects = 0.2f;
    ScaleChildTransformAnimationLogic logic;
    const auto steps = [](Fiber& fiber, int count) {
        for (int i = 0; i < count && fiber.Step(); ++i) frameClock.time += frameClock.step;
    };

    Fiber first(logic.AnimateLogic({sofa}, grows), FiberBucket::Manual);
    steps(first, 2);
    EXPECT_TRUE(left->Active());
    EXPECT_LT(left->scale.x, 1);
    EXPECT_FALSE(right->Active()) << "it appears later";

    Fiber second(logic.AnimateLogic({sofa}, grows), FiberBucket::Manual);
    steps(second, 2);
    steps(first, 20);
    EXPECT_LT(left->scale.x, 2) << "the first animation has no effect any more";
    second.Terminate();
    for (const Node* const one : {left, right}) {
        EXPECT_TRUE(one->Active());
        EXPECT_EQ(one->scale, Vector3(2, 2, 2));
    }
}

TEST(CustomizableAnimations, EndOnlyWithTheirOwnItem) {
    FiberCtrl::Begin();
    frameClock = {};
    frameClock.step = 0.1f;
    NodeTree tree;
    Node &lamp = tree.Root().AddChild("Lamp"), &sofa = tree.Root().AddChild("Sofa");
    for (Node* const thing : {&lamp, &sofa}) thing->Add<Model>();
    auto& bobs = tree.Root().AddChild("Bobs").Add<CustomizableSelectAnimation>();
    bobs.duration = 1;
    bobs.scaleCurve = Curve::Linear(0, 1, 1, 3);
    CustomizableSelectAnimationLogic logic;
    const auto start = [&](Node& thing) {
        auto fiber =
            std::make_unique<Fiber>(logic.AnimateLogic({thing}, bobs), FiberBucket::Manual);
        for (int i = 0; i < 3; ++i) {
            fiber->Step();
            frameClock.time += frameClock.step;
        }
        return fiber;
    };
    const auto first = start(sofa), ofLamp = start(lamp);
    lamp.Destroy();
    tree.DeleteDestroyed();
    ofLamp->Terminate();
    EXPECT_GT(sofa.scale.x, 1);
    const auto second = start(sofa);
    second->Terminate();
    EXPECT_EQ(sofa.scale, Vector3(1, 1, 1));
}
