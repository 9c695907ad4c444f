#include "engine/physics/decorative_world.h"

#include <cmath>
#include <gtest/gtest.h>

using namespace physics;

namespace {
constexpr float tick = 0.02f;
constexpr std::uint16_t balls = 2;

void RunFor(World& world, float seconds) {
    for (int i = 0; i < std::lround(seconds / tick); ++i) world.Step(tick);
}

Body AddFloor(World& world) {
    Body floor = world.Add({.moves = Moves::Never});
    floor.AddBox({0, -0.5f}, {20, 1});
    return floor;
}

Body AddBall(World& world, Vector2 place, Owner* owner = nullptr) {
    Body ball = world.Add({.position = place, .owner = owner});
    ball.AddCircle({}, 0.5f, {.layers = balls});
    return ball;
}

struct Named : Owner {};
}  // namespace

TEST(PhysicsWorld, BodiesRestOnOthersAndFallWhenThoseAreRemoved) {
    World world;
    const Body floor = AddFloor(world), ball = AddBall(world, {0, 3});
    RunFor(world, 4);
    EXPECT_NEAR(ball.Position().y, 0.5f, 0.02f);
    EXPECT_FALSE(ball.IsAwake());
    world.Remove(floor);
    RunFor(world, 1);
    EXPECT_LT(ball.Position().y, -4);
}

TEST(PhysicsWorld, TheSameCallsGiveTheSameMovements) {
    const auto play = [] {
        World world;
        AddFloor(world);
        std::vector<Body> all;
        for (int i = 0; i < 40; ++i) all.push_back(AddBall(world, {0.3f * float(i % 7), float(i)}));
        RunFor(world, 3);
        std::vector<Vector2> places;
        for (const Body& ball : all) places.push_back(ball.Position());
        return places;
    };
    EXPECT_EQ(play(), play());
}

TEST(PhysicsWorld, QueriesFindOverlappingBodies) {
    World world;
    Named owner;
    AddFloor(world);
    Body ball = AddBall(world, {3, 2}, &owner);
    ASSERT_EQ(world.FindInBox({3, 2.8f}, {1, 1}).size(), 1u);
    EXPECT_EQ(world.FindInBox({3, 2.8f}, {1, 1})[0].GetOwner(), &owner);
    EXPECT_TRUE(world.FindInCircle({3.45f, 2.45f}, 0.1f).empty());  // only bounding boxes overlap
    EXPECT_EQ(world.FindInBox({3, 1}, {1, 3}).size(), 2u);
    EXPECT_EQ(world.FindInBox({3, 1}, {1, 3}, balls).size(), 1u);
    EXPECT_FALSE(world.IsFree({3, 2}, 0.1f));
    EXPECT_TRUE(world.IsFree({5, 2}, 0.1f));
    const auto hit = world.Cast({3, 9}, {3, -9});
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->shape.GetBody(), ball);
    EXPECT_NEAR(hit->at.y, 2.5f, 1e-4f);
    ball.SetEnabled(false);
    EXPECT_TRUE(world.IsFree({3, 2}, 0.1f));
}

TEST(PhysicsWorld, SensorReportsPassingBodies) {
    World world;
    Body gate = world.Add({.moves = Moves::Never});
    const Shape watched = gate.AddBox({}, {4, 0.2f}, 0, {.isSensor = true, .reportsTouches = true});
    const Body ball = AddBall(world, {0, 1});
    int seen = 0;
    for (int i = 0; i < 60; ++i) {
        world.Step(tick);
        for (const Touch& touch : world.NewTouches()) {
            EXPECT_EQ(touch.reporter, watched);
            EXPECT_EQ(touch.other.GetBody(), ball);
            ++seen;
        }
    }
    EXPECT_EQ(seen, 1);
    EXPECT_LT(ball.Position().y, -3);
}

TEST(PhysicsWorld, MovedBodiesPushOthersAside) {
    World world;
    AddFloor(world);
    Body ram = world.Add({.moves = Moves::ByOrder, .position = {-2, 0.5f}});
    ram.AddBox({}, {1, 0.9f});
    const Body ball = AddBall(world, {0, 0.5f});
    for (int i = 1; i <= 50; ++i) {
        ram.MoveInOneStep({-2 + 0.04f * float(i), 0.5f}, 0, tick);
        world.Step(tick);
    }
    EXPECT_NEAR(ram.Position().x, 0, 1e-3f);
    EXPECT_GT(ball.Position().x, 0.9f);
}

TEST(PhysicsWorld, JointsHold) {
    World world;
    const Body hook = world.Add({.moves = Moves::Never, .position = {0, 5}});
    const Body swinging = AddBall(world, {2, 5}), bouncing = AddBall(world, {0, 3});
    const Joint hinge = world.AddHinge(hook, swinging, {.at = {0, 5}, .lowest = -1});
    world.AddSpring(hook, bouncing,
                    {.from = {0, 5}, .to = {0, 3}, .frequency = 1, .dampingRatio = 1});
    float lowest = 5;
    for (int i = 0; i < 300; ++i) {
        world.Step(tick);
        lowest = std::min(lowest, swinging.Position().y);
        EXPECT_NEAR(Length(swinging.Position() - Vector2{0, 5}), 2, 0.05f);
    }
    EXPECT_NEAR(lowest, 5 - 2 * std::sin(1.f), 0.1f);  // its angle is limited
    EXPECT_NEAR(bouncing.Position().y, 3 - 9.81f / std::pow(2 * 3.14159f, 2.f), 0.03f);
    world.Remove(hinge);
    RunFor(world, 1);
    EXPECT_LT(swinging.Position().y, lowest - 3);
}

TEST(PhysicsWorld, SpringsMayHaveNoLength) {
    World world;
    const Body hook = world.Add({.moves = Moves::Never}),
               still = world.Add({.moves = Moves::Never});
    const Body ball = AddBall(world, {0, -1});
    for (const Body other : {still, ball})
        world.AddSpring(hook, other, {.from = {}, .to = {}, .frequency = 5, .dampingRatio = 1});
    RunFor(world, 2);
    EXPECT_NEAR(Length(ball.ToWorld({0, 1})), 0, 0.1f);
}

TEST(PhysicsWorld, HostStepsOnlyVisualWorlds) {
    physics::DecorativeWorld shown;
    World own;
    const Body falling = AddBall(shown, {}), waiting = AddBall(own, {});
    physics::DecorativeWorld::StepAll(tick);
    EXPECT_LT(falling.Position().y, 0);
    EXPECT_EQ(waiting.Position().y, 0);
}

TEST(PhysicsWorld, ExplicitMassReplacesThatOfTheShapes) {
    World world({0, 0});
    Body ball = AddBall(world, {});
    ball.SetMass(4);
    ball.AddForce({8, 0});
    RunFor(world, tick);
    EXPECT_NEAR(ball.Velocity().x, 2 * tick, 1e-5f);
    EXPECT_THROW(ball.AddPolygon(std::vector<Vector2>(9)), std::invalid_argument);
}
