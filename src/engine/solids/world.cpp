#include "world.h"

#include <algorithm>
#include <btBulletDynamicsCommon.h>
#include <utility>

namespace solids {
namespace {
btVector3 ToBullet(Vector3 v) { return {v.x, v.y, v.z}; }
Vector3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
btTransform ToBullet(Vector3 place, const Quaternion& turn) {
    return btTransform({turn.x, turn.y, turn.z, turn.w}, ToBullet(place));
}

// A body and the shape that it uses.
struct Solid {
    std::shared_ptr<btCollisionShape> shape;
    std::unique_ptr<btRigidBody> body;
};

struct SphereQuery final : btCollisionWorld::ContactResultCallback {
    btScalar addSingleResult(btManifoldPoint&, const btCollisionObjectWrapper* a, int, int,
                             const btCollisionObjectWrapper* b, int, int) override {
        for (const btCollisionObjectWrapper* const one : {a, b})
            if (one->getCollisionObject() != ball) found.push_back(one->getCollisionObject());
        return 0;
    }
    const btCollisionObject* ball = nullptr;
    std::vector<const btCollisionObject*> found;
};
}  // namespace

// ---------------------------------------------------------------- hulls and bodies
// Takes the first point, and the farthest one in the direction of each side, edge and corner of a
// cube.
Hull Hull::FromPoints(std::span<const Vector3> points) {
    std::vector<Vector3> corners;
    for (int i = 0; i < 27; ++i) {
        const Vector3 way(float(i % 3 - 1), float(i / 3 % 3 - 1), float(i / 9 - 1));
        const auto farthest = std::ranges::max_element(
            points, {}, [way](const Vector3& point) { return Dot(point, way); });
        if (std::ranges::find(corners, *farthest) == corners.end()) corners.push_back(*farthest);
    }
    Hull hull;
    hull.shape_ = std::make_shared<btConvexHullShape>();
    for (const Vector3& corner : corners) hull.shape_->addPoint(ToBullet(corner), false);
    hull.shape_->recalcLocalAabb();
    return hull;
}

int Hull::Corners() const { return shape_ ? shape_->getNumPoints() : 0; }

Vector3 Body::Position() const { return FromBullet(body_->getWorldTransform().getOrigin()); }
Quaternion Body::GetRotation() const {
    const btQuaternion turn = body_->getWorldTransform().getRotation();
    return {turn.x(), turn.y(), turn.z(), turn.w()};
}
bool Body::IsAwake() const { return body_->isActive(); }
Owner* Body::GetOwner() const { return static_cast<Owner*>(body_->getUserPointer()); }

void Body::AddForce(Vector3 force) {
    body_->activate();
    body_->applyCentralForce(ToBullet(force));
}

void Body::MoveTo(Vector3 place, const Quaternion& turn) {
    body_->activate();
    body_->setWorldTransform(ToBullet(place, turn));
    body_->setInterpolationWorldTransform(body_->getWorldTransform());
}

void Body::SetVelocity(Vector3 velocity) {
    body_->activate();
    body_->setLinearVelocity(ToBullet(velocity));
}

void Body::Hold() {
    body_->setCollisionFlags(body_->getCollisionFlags() | btCollisionObject::CF_KINEMATIC_OBJECT);
    body_->setLinearVelocity({0, 0, 0});
    body_->setAngularVelocity({0, 0, 0});
}

void Body::Release() {
    body_->setCollisionFlags(body_->getCollisionFlags() & ~btCollisionObject::CF_KINEMATIC_OBJECT);
    body_->activate();
}

// ---------------------------------------------------------------- worlds
struct World::Parts {
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase pairs;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &pairs, &solver, &configuration};
    std::vector<Solid> solids;
    std::vector<RayHit> hits;
    std::vector<Body> found;

    btRigidBody* Add(std::shared_ptr<btCollisionShape> shape, const BodyOptions& options) {
        btVector3 inertia(0, 0, 0);
        if (options.mass > 0) shape->calculateLocalInertia(options.mass, inertia);
        btRigidBody::btRigidBodyConstructionInfo info(options.mass, nullptr, shape.get(), inertia);
        info.m_startWorldTransform = ToBullet(options.position, options.rotation);
        info.m_friction = options.friction;
        info.m_restitution = options.bounciness;
        info.m_linearDamping = options.damping;
        info.m_angularDamping = options.angularDamping;
        // Otherwise a heap of bodies would tremble for ever.
        info.m_linearSleepingThreshold = 0.6f;
        info.m_angularSleepingThreshold = 0.8f;
        info.m_additionalDamping = true;
        auto body = std::make_unique<btRigidBody>(info);
        body->setUserPointer(options.owner);
        world.addRigidBody(body.get());
        solids.push_back({std::move(shape), std::move(body)});
        return solids.back().body.get();
    }
};

World::World(Vector3 gravity) : parts_(std::make_unique<Parts>()) {
    parts_->world.setGravity(ToBullet(gravity));
}

World::~World() {
    for (const Solid& solid : parts_->solids) parts_->world.removeRigidBody(solid.body.get());
}

Body World::Add(const Hull& hull, const BodyOptions& options) {
    return Body(parts_->Add(hull.shape_, options));
}

Body World::AddWall(Vector3 middle, Vector3 size) {
    return Body(parts_->Add(std::make_shared<btBoxShape>(ToBullet(size / 2)),
                            {.position = middle, .mass = 0}));
}

void World::Remove(Body body) {
    parts_->world.removeRigidBody(body.body_);
    std::erase_if(parts_->solids, [&](const Solid& s) { return s.body.get() == body.body_; });
}

void World::Step(float seconds) { parts_->world.stepSimulation(seconds, 0); }

const std::vector<RayHit>& World::Cast(Vector3 from, Vector3 to) {
    btCollisionWorld::AllHitsRayResultCallback all(ToBullet(from), ToBullet(to));
    parts_->world.rayTest(all.m_rayFromWorld, all.m_rayToWorld, all);
    std::vector<std::pair<float, int>> order;
    for (int i = 0; i < all.m_hitFractions.size(); ++i) order.push_back({all.m_hitFractions[i], i});
    std::ranges::sort(order);
    parts_->hits.clear();
    for (const auto& [fraction, i] : order) {
        auto* const body = const_cast<btRigidBody*>(btRigidBody::upcast(all.m_collisionObjects[i]));
        parts_->hits.push_back({Body(body), FromBullet(all.m_hitPointWorld[i])});
    }
    return parts_->hits;
}

const std::vector<Body>& World::FindInSphere(Vector3 middle, float radius) {
    btSphereShape shape(radius);
    btCollisionObject ball;
    ball.setCollisionShape(&shape);
    ball.setWorldTransform(ToBullet(middle, {}));
    SphereQuery in;
    in.ball = &ball;
    parts_->world.contactTest(&ball, in);
    parts_->found.clear();
    for (const Solid& solid : parts_->solids)
        if (std::ranges::find(in.found, solid.body.get()) != in.found.end())
            parts_->found.push_back(Body(solid.body.get()));
    return parts_->found;
}

int World::BodyCount() const { return int(parts_->solids.size()); }
}  // namespace solids
