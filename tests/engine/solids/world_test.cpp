#include "engine/solids/world.h"

#include <gtest/gtest.h>

using namespace solids;

namespace {
Hull Box(float half) {
    std::vector<Vector3> corners;
    for (int i = 0; i < 8; ++i)
        corners.push_back({i & 1 ? half : -half, i & 2 ? half : -half, i & 4 ? half : -half});
    return Hull::FromPoints(corners);
}

struct WorldWithFloor : World {
    WorldWithFloor() : World({0, -15, 0}) { AddWall({0, -1, 0}, {40, 2, 40}); }
    void Run(float seconds) {
        for (int i = 0; i < int(seconds * 60); ++i) Step(1 / 60.0f);
    }
};
}  // namespace

TEST(SolidWorld, ThingsFallOnEachOtherAndSleep) {
    WorldWithFloor world;
    const Hull box = Box(1);
    const Body lower = world.Add(box, {.position = {0, 1.5f, 0}}),
               upper = world.Add(box, {.position = {0.2f, 5, 0}});
    world.Run(6);
    EXPECT_NEAR(lower.Position().y, 1, 0.1);
    EXPECT_NEAR(upper.Position().y, 3, 0.15);
    EXPECT_FALSE(lower.IsAwake() || upper.IsAwake());
    Body pushed = lower;
    pushed.AddForce({400, 0, 0});
    EXPECT_TRUE(lower.IsAwake());
    world.Run(1);
    EXPECT_GT(lower.Position().x, 0.02f);
}

TEST(SolidWorld, TheSameCallsGiveTheSameMovements) {
    const auto run = [] {
        WorldWithFloor world;
        const Hull box = Box(0.9f);
        std::vector<Body> bodies;
        for (int i = 0; i < 40; ++i)
            bodies.push_back(world.Add(
                box, {.position = {float(i % 3) - 1, 1 + float(i) * 0.7f, float(i % 5) * 0.4f}}));
        world.Run(3);
        std::vector<Vector3> places;
        for (const Body& body : bodies) places.push_back(body.Position());
        return places;
    };
    EXPECT_EQ(run(), run());
}

TEST(SolidWorld, RaysReportAllHitsTheNearestFirst) {
    World world;
    Owner owners[3];
    const Hull box = Box(1);
    for (const int i : {2, 0, 1})
        world.Add(box, {.position = {0, float(i) * 4, 0}, .owner = &owners[i]});
    const auto& hits = world.Cast({0.1f, 20, 0}, {0.1f, -20, 0});
    ASSERT_EQ(hits.size(), 3u);
    for (std::size_t i = 0; i < 3; ++i) EXPECT_EQ(hits[i].body.GetOwner(), &owners[2 - i]);
    EXPECT_NEAR(hits[0].at.y, 9, 0.1);
    EXPECT_TRUE(world.Cast({5, 20, 0}, {5, -20, 0}).empty());
}

TEST(SolidWorld, ABallFindsWhatItTouches) {
    World world;
    const Hull box = Box(1);
    const Body first = world.Add(box, {}), second = world.Add(box, {.position = {4, 0, 0}});
    world.Add(box, {.position = {9, 0, 0}});
    EXPECT_EQ(world.FindInSphere({2, 0, 0}, 1.5f), (std::vector{first, second}));
    world.Remove(first);
    EXPECT_EQ(world.FindInSphere({2, 0, 0}, 1.5f), std::vector{second});
    EXPECT_EQ(world.BodyCount(), 2);
}

TEST(SolidWorld, HeldBodiesFloatUntilReleased) {
    WorldWithFloor world;
    Body held = world.Add(Box(1), {.position = {0, 8, 0}});
    held.Hold();
    world.Run(1);
    EXPECT_EQ(held.Position().y, 8);
    held.Release();
    world.Run(4);
    EXPECT_NEAR(held.Position().y, 1, 0.1);
}
