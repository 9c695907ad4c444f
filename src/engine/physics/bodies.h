// The parts of a physics world. Bodies, shapes and joints are small handles: copy them freely, but
// don't use them after World::Remove. Default-constructed handles are empty.
#pragma once
#include "foundation/values/vector.h"

#include <cstdint>
#include <span>

class b2Body;
class b2Fixture;
class b2Joint;

namespace physics {
class Body;

// The angle of a direction, in radians. The same on all systems, bit by bit, because it avoids
// atan2f, which differs between versions of the system's library.
float AngleOf(Vector2 way);

// Base class for objects that can be found by their body. They must outlive it.
class Owner {
public:
    virtual ~Owner() = default;
};

// ToBox2d in box2d_parts.h must list them in the same order.
enum class Moves {
    Never,
    ByOrder,  // pushes others, but isn't pushed itself
    ByForces,
};

struct BodyOptions {
    Moves moves = Moves::ByForces;
    Vector2 position;
    float angle = 0;  // in radians, anticlockwise, like all angles here
    float gravityScale = 1;
    float damping = 0;  // of its speed, per second
    float angularDamping = 0;
    bool canRotate = true;
    bool canSleep = true;  // at rest it costs nothing until something moves it
    Owner* owner = nullptr;
};

struct ShapeOptions {
    float density = 1;
    float friction = 0.4f;
    float bounciness = 0;
    bool isSensor = false;                // others pass through it
    bool reportsTouches = false;          // World::NewTouches lists what touches it
    std::uint16_t layers = 1;             // the layers it is in, as bits
    std::uint16_t collidesWith = 0xffff;  // the layers it collides with, if the other shape agrees
};

class Shape {
public:
    Shape() = default;
    explicit Shape(b2Fixture* fixture) : fixture_(fixture) {}

    Body GetBody() const;
    Owner* GetOwner() const;  // of its body
    bool Contains(Vector2 point) const;
    bool IsSensor() const;

    explicit operator bool() const { return fixture_; }
    bool operator==(const Shape&) const = default;

private:
    friend class Body;
    friend class World;
    b2Fixture* fixture_ = nullptr;
};

class Body {
public:
    Body() = default;
    explicit Body(b2Body* body) : body_(body) {}

    // Positions are relative to the body.
    Shape AddCircle(Vector2 centre, float radius, const ShapeOptions& = {});
    Shape AddBox(Vector2 centre, Vector2 size, float angle = 0, const ShapeOptions& = {});
    // The polygon must be convex, with 3 to 8 vertices.
    Shape AddPolygon(std::span<const Vector2> corners, const ShapeOptions& = {});
    void Remove(Shape);
    void SetMass(float mass);  // replaces the mass of its shapes; add them all first

    Vector2 Position() const;
    float Angle() const;
    Vector2 Velocity() const;
    float Mass() const;
    bool IsEnabled() const;
    bool IsAwake() const;
    Vector2 ToWorld(Vector2 point) const;

    void MoveTo(Vector2 place);  // at once, through anything in its way; wakes it
    void MoveTo(Vector2 place, float angle);
    // Moves there in the next step, if it has this length. For Moves::ByOrder.
    void MoveInOneStep(Vector2 place, float angle, float seconds);
    void SetVelocity(Vector2);
    void SetAngularVelocity(float);
    void AddForce(Vector2 force);  // at its centre, during the next step
    void Sleep();                  // puts it to sleep until something moves it
    void SetMoves(Moves);
    void ScaleGravity(float factor);  // multiplies the present scale
    void SetEnabled(bool);            // a disabled body touches nothing and isn't found by queries

    explicit operator bool() const { return body_; }
    bool operator==(const Body&) const = default;

private:
    friend class World;
    b2Body* body_ = nullptr;
};

class Joint {
public:
    Joint() = default;
    explicit Joint(b2Joint* joint) : joint_(joint) {}

    explicit operator bool() const { return joint_; }
    bool operator==(const Joint&) const = default;

private:
    friend class World;
    b2Joint* joint_ = nullptr;
};
}  // namespace physics
