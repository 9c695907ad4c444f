#include "world.h"

#include "box2d_parts.h"

#include <algorithm>

namespace physics {
namespace {
// Solver iterations per step. With other numbers, water flows differently, so recorded games, such
// as those in content/levels/water/, may end differently.
constexpr int velocityIterations = 8, positionIterations = 3;

bool ReportsTouches(b2Fixture& fixture) { return fixture.GetUserData().pointer; }

class TouchList final : public b2ContactListener {
public:
    std::vector<Touch> touches;

    void BeginContact(b2Contact* contact) override {
        b2Fixture *const a = contact->GetFixtureA(), *const b = contact->GetFixtureB();
        if (ReportsTouches(*a)) touches.push_back({Shape(a), Shape(b)});
        if (ReportsTouches(*b)) touches.push_back({Shape(b), Shape(a)});
    }

    void EndContact(b2Contact* contact) override {
        const Shape a(contact->GetFixtureA()), b(contact->GetFixtureB());
        std::erase_if(touches, [&](const Touch& touch) {
            return (touch.reporter == a && touch.other == b) ||
                   (touch.reporter == b && touch.other == a);
        });
    }
};

// Calls "found" for each shape that really overlaps the given one, until it returns false.
template <class Found> struct OverlapQuery final : b2QueryCallback {
    OverlapQuery(const b2Shape& shape, const b2Transform& place, std::uint16_t layers, Found& found)
        : shape(shape), transform(place), layers(layers), found(found) {}

    bool ReportFixture(b2Fixture* fixture) override {
        if (!(fixture->GetFilterData().categoryBits & layers)) return true;
        const b2Transform& other = fixture->GetBody()->GetTransform();
        return !b2TestOverlap(&shape, 0, fixture->GetShape(), 0, transform, other) ||
               found(fixture);
    }

    const b2Shape& shape;
    const b2Transform& transform;
    const std::uint16_t layers;
    Found& found;
};

template <class Found> void QueryShape(const b2World& world, const b2Shape& shape,
                                       const b2Transform& place, std::uint16_t layers,
                                       Found found) {
    b2AABB bounds;
    shape.ComputeAABB(&bounds, place, 0);
    OverlapQuery<Found> overlaps(shape, place, layers, found);
    world.QueryAABB(&overlaps, bounds);
}

b2Transform TransformAt(Vector2 place) { return {ToBox2d(place), b2Rot(0)}; }

b2CircleShape Circle(float radius) {
    b2CircleShape circle;
    circle.m_radius = radius;
    return circle;
}

struct FirstHit final : b2RayCastCallback {
    explicit FirstHit(std::uint16_t layers) : layers(layers) {}

    float ReportFixture(b2Fixture* fixture, const b2Vec2& point, const b2Vec2& normal,
                        float fraction) override {
        if (!(fixture->GetFilterData().categoryBits & layers)) return -1;
        hit = {Shape(fixture), FromBox2d(point), FromBox2d(normal)};
        return fraction;  // from now on, ignore anything farther away
    }

    const std::uint16_t layers;
    std::optional<RayHit> hit;
};
}  // namespace

struct World::Parts {
    explicit Parts(Vector2 gravity) : world(ToBox2d(gravity)) {
        world.SetContactListener(&touches);
    }

    const std::vector<Shape>& Find(const b2Shape& shape, const b2Transform& place,
                                   std::uint16_t layers, const b2Body* without = nullptr) {
        found.clear();
        QueryShape(world, shape, place, layers, [&](b2Fixture* fixture) {
            if (fixture->GetBody() != without) found.push_back(Shape(fixture));
            return true;
        });
        return found;
    }

    TouchList touches;  // before the world, which has a pointer to it
    b2World world;
    std::vector<Shape> found;
};

World::World(Vector2 gravity) : parts_(std::make_unique<Parts>(gravity)) {}
World::~World() = default;

void World::DisableContinuousCollision() { parts_->world.SetContinuousPhysics(false); }

Body World::Add(const BodyOptions& options) {
    b2BodyDef definition;
    definition.type = ToBox2d(options.moves);
    definition.position = ToBox2d(options.position);
    definition.angle = options.angle;
    definition.gravityScale = options.gravityScale;
    definition.linearDamping = options.damping;
    definition.angularDamping = options.angularDamping;
    definition.fixedRotation = !options.canRotate;
    definition.allowSleep = options.canSleep;
    definition.userData.pointer = reinterpret_cast<uintptr_t>(options.owner);
    return Body(parts_->world.CreateBody(&definition));
}

void World::Remove(Body body) { parts_->world.DestroyBody(body.body_); }

Joint World::AddHinge(Body first, Body second, const HingeOptions& options) {
    b2RevoluteJointDef definition;
    definition.Initialize(first.body_, second.body_, ToBox2d(options.at));
    definition.enableLimit = options.lowest || options.highest;
    definition.lowerAngle = options.lowest.value_or(-b2_maxFloat);
    definition.upperAngle = options.highest.value_or(b2_maxFloat);
    definition.collideConnected = options.collide;
    return Joint(parts_->world.CreateJoint(&definition));
}

Joint World::AddSpring(Body first, Body second, const SpringOptions& options) {
    b2DistanceJointDef definition;
    definition.Initialize(first.body_, second.body_, ToBox2d(options.from), ToBox2d(options.to));
    if (options.length) definition.length = *options.length;
    definition.minLength = definition.maxLength = definition.length;
    if (options.frequency > 0) {
        definition.minLength = 0;
        definition.maxLength = 1e6f;  // the largest float would overflow: it's divided by the step
        b2LinearStiffness(definition.stiffness, definition.damping, options.frequency,
                          options.dampingRatio, first.body_, second.body_);
    }
    definition.collideConnected = options.collide;
    return Joint(parts_->world.CreateJoint(&definition));
}

void World::Remove(Joint joint) { parts_->world.DestroyJoint(joint.joint_); }

void World::Step(float seconds) {
    parts_->touches.touches.clear();
    parts_->world.Step(seconds, velocityIterations, positionIterations);
}

const std::vector<Touch>& World::NewTouches() const { return parts_->touches.touches; }

const std::vector<Shape>& World::FindInBox(Vector2 centre, Vector2 size, std::uint16_t layers) {
    b2PolygonShape box;
    box.SetAsBox(size.x / 2, size.y / 2);
    return parts_->Find(box, TransformAt(centre), layers);
}

const std::vector<Shape>& World::FindInCircle(Vector2 centre, float radius, std::uint16_t layers) {
    return parts_->Find(Circle(radius), TransformAt(centre), layers);
}

const std::vector<Shape>& World::FindOverlapping(Shape shape, std::uint16_t layers) {
    b2Fixture& fixture = *shape.fixture_;
    return parts_->Find(*fixture.GetShape(), fixture.GetBody()->GetTransform(), layers,
                        fixture.GetBody());
}

bool World::IsFree(Vector2 centre, float radius, std::uint16_t layers) {
    bool free = true;
    QueryShape(parts_->world, Circle(radius), TransformAt(centre), layers,
               [&](b2Fixture*) { return free = false; });
    return free;
}

std::optional<RayHit> World::Cast(Vector2 from, Vector2 to, std::uint16_t layers) const {
    FirstHit first(layers);
    if (from != to) parts_->world.RayCast(&first, ToBox2d(from), ToBox2d(to));
    return first.hit;
}

}  // namespace physics
