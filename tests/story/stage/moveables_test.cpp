/*
 * Moves things by their id through one MoveableController and checks where they stand, where they
 * look and when they stop. Walks and turns are manual fibers that the tests step by hand in frames
 * of 0.1 s, whereas following advances with FiberCtrl::Step and attached things are checked after
 * the end of a frame. Thing creates what is moved and updates the tree, so that the controller can
 * find it by id. Where a person has Legs, their motion tells the tests which part of a walk is
 * under way.
 */
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "one_place.h"
#include "story/cutscenes/stage.h"
#include "story/locations/GameObjectId.h"
#include "story/stage/MoveableActions.h"
#include "story/stage/MoveableController.h"
#include "story/stage/MoveableMoveFlow.h"
#include "story/stage/MoveableStaticTransform.h"

#include <gtest/gtest.h>

namespace {
// Walks 10 cm in each frame of 0.1 s.
struct Legs final : Component, IMoveableMotionController {
    float DistanceThisFrame() const override { return 0.1f; }
    MoveableMotion& Motion() override { return motion; }
    void Reset() override {
        motion.MoveableState = MoveableState::Idle;
        motion.HasMoveQueued = false;
    }
    MoveableMotion motion;
};

struct MoveablesTest : testing::Test {
    MoveablesTest() {
        frameClock.step = 0.1f;
        FiberCtrl::Begin();
    }

    Node& Thing(const std::string& id, Vector3 place = {}) {
        Node& node = scene.AddChild(id);
        node.position = place;
        node.Add<GameObjectId>().SetId(id);
        node.Add<Moveable>();
        tree.Update();
        return node;
    }
    Fiber Walk(MoveableTarget way) {
        return Fiber(moveables.Move("Hobbe", way), FiberBucket::Manual);
    }
    Fiber TurnTo(float heading) {
        return Fiber(moveables.Turn("Hobbe", Quaternion::FromAngles({0, heading, 0}), false, false),
                     FiberBucket::Manual);
    }
    // Counts the last step too, so the least is 1. The limit of 1000 keeps a walk without end from
    // hanging the test.
    static int StepsToEnd(Fiber& fiber) {
        int steps = 1;
        while (fiber.Step() && steps < 1000) ++steps;
        return steps;
    }
    // In degrees, from 0 to 360.
    static float Heading(const Node& node) {
        // Turns the forward axis with the node and measures its direction on the ground: a turn of
        // 90 degrees takes (0, 0, 1) to (1, 0, 0), which gives 90.
        const Vector3 ahead = node.WorldRotation()({0, 0, 1});
        return MoveableMoveFlow::CalculateBearing({ahead.x, ahead.z});
    }
    static void ExpectAt(const Node& node, Vector3 place) {
        EXPECT_LT(Length(node.WorldPosition() - place), 0.002f) << ToText(node.WorldPosition());
    }

    NodeTree tree;
    MoveableController moveables;
    Node& scene = tree.AddScene("Place");
    const Quaternion right = Quaternion::FromAngles({0, 90, 0}),
                     back = Quaternion::FromAngles({0, 180, 0});
};
}  // namespace

TEST_F(MoveablesTest, WalksAlwaysEndAtTheirGoal) {
    Node& hobbe = Thing("Hobbe");
    hobbe.Add<Legs>();
    const MoveableTarget way{.TargetPosition = {3, 0, 0}, .TargetRotation = back};
    Fiber walk = Walk(way);
    for (int i = 0; i < 20; ++i) EXPECT_TRUE(walk.Step());
    // 20 steps of 0.1 m make 2 m; the first step already counts.
    ExpectAt(hobbe, {2, 0, 0});
    EXPECT_NEAR(Heading(hobbe), 90, 2) << "he looks where he goes";
    StepsToEnd(walk);
    ExpectAt(hobbe, {3, 0, 0});
    EXPECT_NEAR(Heading(hobbe), 180, 0.1f);

    hobbe.position = {};
    walk = Walk(way);
    walk.Step();
    moveables.StopMove("Hobbe");
    // Stopping doesn't leave him where he is after one step but puts him on the goal at once.
    ExpectAt(hobbe, {3, 0, 0});
    EXPECT_FALSE(walk.Step());

    for (const float speed : {0.0f, -1.0f}) {
        hobbe.position = {};
        auto slow = way;
        slow.Speed = speed;
        walk = Walk(slow);
        // Speeds of 0 and -1 are replaced by 1, so 3 m take about 30 steps and the walk can't last
        // for ever.
        EXPECT_LT(StepsToEnd(walk), 40);
        EXPECT_EQ(hobbe.Find<Legs>()->motion.MoveSpeed, 1);
    }
}

TEST_F(MoveablesTest, TurnsBeforeAndAfterAWalk) {
    Node& hobbe = Thing("Hobbe");
    Legs& legs = hobbe.Add<Legs>();
    Fiber walk = Walk({.TargetPosition = {-2, 0, 0},
                       .TargetRotation = back,
                       .StartTurnTransition = true,
                       .EndTurnTransition = true});
    std::vector<MoveableState> states;
    do {
        // Notes a state only when it changes, before each step, so the list starts with Idle and
        // lacks the Idle at the end.
        if (states.empty() || states.back() != legs.motion.MoveableState)
            states.push_back(legs.motion.MoveableState);
        if (states.back() == MoveableState::StartTransiton) ExpectAt(hobbe, {});
        if (states.back() == MoveableState::EndTransiton) EXPECT_LT(hobbe.position.x, -1.9f);
    } while (walk.Step());
    using enum MoveableState;
    EXPECT_EQ(states, (std::vector{Idle, StartTransiton, Moving, EndTransiton}));
    EXPECT_EQ(legs.motion.MoveableState, Idle);
    ExpectAt(hobbe, {-2, 0, 0});
    EXPECT_NEAR(Heading(hobbe), 180, 0.1f);
}

TEST_F(MoveablesTest, ShortWalksOnlyTurnThePerson) {
    Node& hobbe = Thing("Hobbe");
    Fiber walk = Walk({.TargetPosition = {0.3f, 0, 0}, .TargetRotation = right});
    EXPECT_LT(StepsToEnd(walk), 4);
    // A goal only 0.3 m away isn't worth a walk: he stays where he is and takes over the rotation.
    ExpectAt(hobbe, {});
    EXPECT_NEAR(Heading(hobbe), 90, 0.1f);
}

TEST_F(MoveablesTest, QueuedWalksContinueWithoutAStop) {
    Node& hobbe = Thing("Hobbe");
    Legs& legs = hobbe.Add<Legs>();
    Fiber first = Walk({.TargetPosition = {1, 0, 0}, .TargetRotation = back});
    Fiber second = Walk({.TargetPosition = {1, 0, 1}, .TargetRotation = right});
    while (first.Step()) EXPECT_TRUE(second.Step());
    EXPECT_GT(hobbe.position.x, 0.85f);
    EXPECT_LT(hobbe.position.x, 0.999f) << "he isn't put on the first goal";
    EXPECT_LT(Heading(hobbe), 91) << "he isn't turned towards the first goal, either";
    EXPECT_TRUE(second.Step());
    EXPECT_EQ(legs.motion.MoveableState, MoveableState::Moving);
    // Asked for during the second walk, the turn waits and is carried out at its end.
    Fiber turn = TurnTo(0);
    while (second.Step()) turn.Step();
    StepsToEnd(turn);
    EXPECT_NEAR(hobbe.position.z, 1, 0.1f);
    // Compares the forward axis, because a heading close to 0 could also read as almost 360.
    EXPECT_NEAR(hobbe.WorldRotation()({0, 0, 1}).z, 1, 0.001f);
    EXPECT_FALSE(legs.motion.HasMoveQueued) << "nothing is waiting any more";
}

TEST_F(MoveablesTest, WalkContinuesForASmallExtension) {
    Node& hobbe = Thing("Hobbe");
    hobbe.Add<Legs>();
    hobbe.SetWorldRotation(right);
    Fiber first = Walk({.TargetPosition = {1, 0, 0}, .TargetRotation = right});
    // Alone, 0.25 m would be too short for a walk, but here it extends one that is under way.
    Fiber second = Walk({.TargetPosition = {1.25f, 0, 0}, .TargetRotation = right});
    float before = 0;
    for (bool goesOn = true; goesOn; before = hobbe.position.x) {
        goesOn = first.Step();
        // Step stands on the left of ||, so that the second walk is stepped even while the first
        // goes on.
        goesOn = second.Step() || goesOn;
        // Just above the 0.1 m of one frame, so a jump to a goal would fail.
        EXPECT_LT(hobbe.position.x - before, 0.12f);
    }
    ExpectAt(hobbe, {1.25f, 0, 0});
}

// Scenes may start the same walk twice: once while others talk, and once when Hobbe must have
// arrived.
TEST_F(MoveablesTest, RepeatedWalksEndAtTheSameGoal) {
    for (const int stepsBefore : {2, 8, 11, 13}) {
        Node& hobbe = Thing("Hobbe");
        hobbe.Add<Legs>();
        const MoveableTarget way{.TargetPosition = {1, 0, 0},
                                 .TargetRotation = back,
                                 .StartTurnTransition = true,
                                 .EndTurnTransition = true};
        hobbe.SetWorldRotation(right);
        Fiber first = Walk(way);
        for (int i = 0; i < 10 + stepsBefore; ++i) first.Step();
        Fiber second = Walk(way);
        for (bool goesOn = true; goesOn;) {
            goesOn = first.Step();
            goesOn = second.Step() || goesOn;
            // His way leads from 90 to 180 degrees, so a smaller heading means that he turned
            // back.
            EXPECT_GT(Heading(hobbe), 85) << "he doesn't spin";
        }
        ExpectAt(hobbe, {1, 0, 0});
        EXPECT_NEAR(Heading(hobbe), 180, 0.1f);
        // The next round creates another Hobbe with the same id, so this one must be gone first.
        hobbe.Destroy();
        tree.Update();
    }
}

TEST_F(MoveablesTest, SkipMovesToTheLastTarget) {
    Node& hobbe = Thing("Hobbe");
    hobbe.Add<Legs>();
    Fiber walk = Walk({.TargetPosition = {3, 0, 0}});
    walk.Step();
    Fiber skipped =
        Walk({.TargetPosition = {0, 0, 5}, .TargetRotation = right, .IsSkipping = true});
    EXPECT_FALSE(skipped.Step());
    // The earlier walk still has to run out, and it mustn't pull him back towards (3, 0, 0).
    while (walk.Step()) {
    }
    ExpectAt(hobbe, {0, 0, 5});
    EXPECT_NEAR(Heading(hobbe), 90, 0.1f);
}

TEST_F(MoveablesTest, DisabledOrDestroyedThingsStopMoving) {
    Node& hobbe = Thing("Hobbe");
    Node& cart = Thing("Cart");
    moveables.FollowTransform("Hobbe", cart, {}, 0);
    cart.position = {1, 0, 0};
    // A time of 0 doesn't end the following at once: he still moves with the cart in the next
    // step.
    FiberCtrl::Step();
    ExpectAt(hobbe, {1, 0, 0});

    Fiber walk = Walk({.TargetPosition = {5, 0, 0}});
    walk.Step();
    hobbe.SetActive(false);
    tree.Update();
    EXPECT_EQ(moveables.TryGetMoveable("Hobbe"), nullptr);
    EXPECT_FALSE(walk.Step());
    ExpectAt(hobbe, {5, 0, 0});

    hobbe.SetActive(true);
    tree.Update();
    walk = Walk({.TargetPosition = {9, 0, 0}});
    walk.Step();
    hobbe.Destroy();
    // Deletes the node in the middle of a walk, which must then end without it; hobbe mustn't be
    // used after this.
    tree.DeleteDestroyed();
    EXPECT_FALSE(walk.Step());
    EXPECT_FALSE(Walk({}).Step()) << "nobody is there";
}

TEST_F(MoveablesTest, ThingsCanFollowOthersForALimitedTime) {
    Node& lamp = Thing("Lamp", {0, 2, 0});
    Node& cart = scene.AddChild("Cart");
    cart.position = {1, 1, 1};
    cart.SetWorldRotation(right);
    moveables.FollowTransform("Lamp", cart, {.YPos = false, .YRot = true, .Offset = {0, 1, 0}},
                              0.25f);
    // The lamp keeps its own height because YPos is false: 2 plus the offset of 1 is 3, while x
    // and z come from the cart.
    ExpectAt(lamp, {1, 3, 1});
    EXPECT_NEAR(Heading(lamp), 90, 0.1f);
    FiberCtrl::Step();
    ExpectAt(lamp, {1, 4, 1});  // it climbs, because the offset is added each time
    for (int i = 0; i < 5; ++i) FiberCtrl::Step();
    cart.position = {7, 0, 0};
    FiberCtrl::Step();
    EXPECT_NEAR(lamp.position.x, 1, 0.001f) << "its time was up";
    moveables.Reset("Lamp");
    ExpectAt(lamp, {0, 2, 0});
}

TEST_F(MoveablesTest, ThingsStayAttachedUntilTheSceneEnds) {
    OnePlace location;
    location.place = &scene;
    MoveableParentActionLogic logic(moveables, location);
    SceneStage scenes;
    Node& home = scene.AddChild("Shelf");
    Node& lamp = Thing("Lamp", {1, 0, 0});
    lamp.SetParent(home, KeepWorldTransform::Yes);
    Node& flame = lamp.AddChild("Flame");
    flame.position = {0, 1, 0};
    flame.Add<MoveableStaticTransform>();
    Node& cart = scene.AddChild("Cart");
    Node& hook = cart.AddChild("Hook");

    MoveableParentActionData onCart, onHook, never;
    onCart.MoveableID = onHook.MoveableID = never.MoveableID = "Lamp";
    onCart.ParentPath = "Cart";
    onHook.ParentPath = "Hook";
    ActionRun first = scenes.RunOf(onCart), second = scenes.RunOf(onHook),
              third = scenes.RunOf(never);
    Fiber(logic.Run(onCart, first)).Step();
    EXPECT_EQ(lamp.Parent(), &cart);
    Fiber(logic.Run(onHook, second)).Step();
    EXPECT_EQ(lamp.Parent(), &hook);
    cart.position = {0, 0, 5};
    tree.EndOfFrame();
    ExpectAt(lamp, {1, 0, 5});
    // The lamp moves 5 along z with the cart, but MoveableStaticTransform holds the flame at its
    // place in the world, (1, 1, 0).
    ExpectAt(flame, {1, 1, 0});

    logic.Cleanup(never, third);
    EXPECT_EQ(lamp.Parent(), &hook) << "this record has moved nothing";
    logic.Cleanup(onCart, first);
    logic.Cleanup(onHook, second);
    // Cleanup goes back to the parent from before the first record, not to the cart from which the
    // second took the lamp.
    EXPECT_EQ(lamp.Parent(), &home);
    EXPECT_EQ(flame.position, Vector3(0, 1, 0));
}
