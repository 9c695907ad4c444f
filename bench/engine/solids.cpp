// Compares steps of a world with sixty bodies, which are shaken again and again, with the same
// bodies in plain Bullet.
#include "engine/solids/world.h"
#include "ratios.h"

#include <btBulletDynamicsCommon.h>
#include <cmath>

namespace {
// Both benchmarks drop the same sixty bodies into a walled pit and give them new speeds at a fixed
// interval, one through solids::World and the other through Bullet itself. The constants,
// PointsOfThing, StartOf and Shake are shared, so a change to them affects both sides alike. The
// walls, masses and corners of BareBullet are written out separately and have to be kept in line
// by hand.
constexpr int things = 60, stepsBetweenShakes = 60;
constexpr float halfWidth = 10, wallHeight = 60, stepSeconds = 0.02f;

// Points on the surface of a round body that is a little longer than wide.
std::vector<Vector3> PointsOfThing() {
    std::vector<Vector3> points;
    for (int i = 0; i < 200; ++i) {
        // up climbs from -1 to 0.99, and wide is the radius of a unit sphere at that height: 0 at
        // the pole, 1 at i = 100. A turn of 2.4 radians is close to the golden angle, which
        // spreads the points evenly.
        const float up = float(i) / 100 - 1, turn = float(i) * 2.4f, wide = std::sqrt(1 - up * up);
        points.push_back({2.6f * wide * std::cos(turn), 2 * up, 2 * wide * std::sin(turn)});
    }
    return points;
}

// Thing 13 starts at {0, 18.6, -2}. The same column returns only after 12 things, 14.4 higher, so
// those don't overlap.
Vector3 StartOf(int i) { return {float(i % 3) * 4 - 4, 3 + float(i) * 1.2f, float(i % 4) * 4 - 6}; }
Vector3 Shake(int i) { return {float(i % 7) - 3, 9, float(i % 5) - 2}; }

void SolidWorldStep(benchmark::State& state) {
    solids::World world({0, -15, 0});
    world.AddWall({0, -1, 0}, {4 * halfWidth, 2, 4 * halfWidth});
    // The walls are 2 thick with their middles at 11, so their inner faces are at 10, which is
    // halfWidth.
    for (const float side : {-1.0f, 1.0f}) {
        world.AddWall({side * (halfWidth + 1), wallHeight / 2, 0}, {2, wallHeight, 4 * halfWidth});
        world.AddWall({0, wallHeight / 2, side * (halfWidth + 1)}, {4 * halfWidth, wallHeight, 2});
    }
    const solids::Hull hull = solids::Hull::FromPoints(PointsOfThing());
    std::vector<solids::Body> bodies;
    for (int i = 0; i < things; ++i) bodies.push_back(world.Add(hull, {.position = StartOf(i)}));
    int step = 0;
    for (auto _ : state) {
        if (step++ % stepsBetweenShakes == 0)
            for (int i = 0; i < things; ++i) bodies[std::size_t(i)].SetVelocity(Shake(i));
        world.Step(stepSeconds);
    }
}

struct BareThing {
    // Declared before the body, so that it is destroyed after the body that points to it.
    std::unique_ptr<btCollisionShape> shape;
    std::unique_ptr<btRigidBody> body;
};

// Takes ownership of the shape, so each call needs a new one. A mass of 0 makes a body that never
// moves, and its inertia must then stay zero.
BareThing AddBare(btDiscreteDynamicsWorld& world, btCollisionShape* shape, float mass,
                  btVector3 place) {
    btVector3 inertia(0, 0, 0);
    if (mass > 0) shape->calculateLocalInertia(mass, inertia);
    btRigidBody::btRigidBodyConstructionInfo info(mass, nullptr, shape, inertia);
    info.m_startWorldTransform.setOrigin(place);
    info.m_additionalDamping = true;
    BareThing thing{std::unique_ptr<btCollisionShape>(shape), std::make_unique<btRigidBody>(info)};
    world.addRigidBody(thing.body.get());
    return thing;
}

void BareBullet(benchmark::State& state) {
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher(&configuration);
    btDbvtBroadphase pairs;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world(&dispatcher, &pairs, &solver, &configuration);
    world.setGravity({0, -15, 0});
    std::vector<BareThing> all;
    const auto wall = [&](btVector3 middle, btVector3 size) {
        // btBoxShape expects half sizes.
        all.push_back(AddBare(world, new btBoxShape(size / 2), 0, middle));
    };
    wall({0, -1, 0}, {4 * halfWidth, 2, 4 * halfWidth});
    for (const float side : {-1.0f, 1.0f}) {
        wall({side * (halfWidth + 1), wallHeight / 2, 0}, {2, wallHeight, 4 * halfWidth});
        wall({0, wallHeight / 2, side * (halfWidth + 1)}, {4 * halfWidth, wallHeight, 2});
    }
    // The walls come first in the list, so thing i is at walls + i.
    const std::size_t walls = all.size();
    // As many corners as our hulls have.
    std::vector<Vector3> corners;
    const std::vector<Vector3> points = PointsOfThing();
    const int count = solids::Hull::FromPoints(points).Corners();
    // Picks corners evenly from all the points: with 40 corners, every fifth of the 200.
    // Multiplying before dividing keeps the spread even when the count doesn't divide 200.
    for (int i = 0; i < count; ++i)
        corners.push_back(points[std::size_t(i) * points.size() / std::size_t(count)]);
    for (int i = 0; i < things; ++i) {
        auto* const hull = new btConvexHullShape;
        // false puts off the bounding box, which is then computed once after the last point.
        for (const Vector3& corner : corners) hull->addPoint({corner.x, corner.y, corner.z}, false);
        hull->recalcLocalAabb();
        const Vector3 start = StartOf(i);
        all.push_back(AddBare(world, hull, 1, {start.x, start.y, start.z}));
    }
    int step = 0;
    for (auto _ : state) {
        if (step++ % stepsBetweenShakes == 0)
            for (int i = 0; i < things; ++i) {
                const Vector3 shake = Shake(i);
                // Bullet lets resting bodies sleep, and setting a velocity doesn't wake them.
                all[walls + std::size_t(i)].body->activate();
                all[walls + std::size_t(i)].body->setLinearVelocity({shake.x, shake.y, shake.z});
            }
        // With 0 substeps, Bullet makes one step of exactly the given length instead of dividing
        // time into its own fixed steps.
        world.stepSimulation(stepSeconds, 0);
    }
    // The list is destroyed before the world, which would otherwise still point to deleted bodies.
    for (const BareThing& thing : all) world.removeRigidBody(thing.body.get());
}
}  // namespace

BENCHMARK(SolidWorldStep)->Unit(benchmark::kMicrosecond);
BENCHMARK(BareBullet)->Unit(benchmark::kMicrosecond);

const std::vector<Ratio> ratios{
    {"a step of sixty solid things", "SolidWorldStep", "BareBullet", 1.1}};
