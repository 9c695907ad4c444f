// What a physics world is made of. Bodies, shapes and joints are small handles: copy them freely,
// and use none after its World::Remove. A default one stands for nothing.
#pragma once
#include "foundation/values/vector.h"

#include <cstdint>
#include <span>

class b2Body;
class b2Fixture;
class b2Joint;

namespace physics {
class Body;

// Of a way, in radians: the same bit by bit, though versions of the system's library differ in
// atan2f.
float AngleOf(Vector2 way);

// Whoever wants to be found by his body. He outlives it.
class Owner {
public:
    virtual ~Owner() = default;
};

enum class Moves {
    Never,
    ByOrder,  // pushes others, and is pushed by none
    ByForces,
};

struct BodyOptions {
    Moves moves = Moves::ByForces;
    Vector2 place;
    float angle = 0;  // as all angles here: in radians, against the clock
    float gravityScale = 1;
    float damping = 0;  // of its speed, for each second
    float angularDamping = 0;
    bool turns = true;
    bool sleeps = true;  // rests without any work until something stirs it
    Owner* owner = nullptr;
};

struct ShapeOptions {
    float density = 1;
    float friction = 0.4f;
    float bounciness = 0;
    bool onlyNotices = false;      // others pass through it
    bool tellsTouches = false;     // World::NewTouches has those that touch it
    std::uint16_t layers = 1;      // where it lies, as bits
    std::uint16_t meets = 0xffff;  // the layers of those it touches; both must want it
};

class Shape {
public:
    Shape() = default;
    explicit Shape(b2Fixture* fixture) : fixture_(fixture) {}

    Body GetBody() const;
    Owner* GetOwner() const;  // of its body
    bool Contains(Vector2 point) const;
    bool OnlyNotices() const;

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

    // Places are seen from the body.
    Shape AddCircle(Vector2 centre, float radius, const ShapeOptions& = {});
    Shape AddBox(Vector2 centre, Vector2 size, float angle = 0, const ShapeOptions& = {});
    Shape AddPolygon(std::span<const Vector2> corners,
                     const ShapeOptions& = {});  // 3 to 8, without dents
    void Remove(Shape);
    void SetMass(float mass);  // in place of what its shapes weigh; call it after the last of them

    Vector2 Place() const;
    float Angle() const;
    Vector2 Velocity() const;
    float Mass() const;
    bool IsEnabled() const;
    bool IsAwake() const;
    Vector2 ToWorld(Vector2 point) const;

    void MoveTo(Vector2 place);  // at once, whatever is in its way; what slept wakes
    void MoveTo(Vector2 place, float angle);
    void ArriveAt(Vector2 place, float angle,
                  float seconds);  // pushes its way there in a step of this length; for ByOrder
    void SetVelocity(Vector2);
    void SetAngularVelocity(float);
    void AddForce(Vector2 force);  // at its middle, during the next step
    void Rest();                   // as it lies, until something stirs it
    void SetMoves(Moves);
    void ScaleGravity(float factor);  // of what it had so far
    void SetEnabled(bool);            // one that isn't meets nobody and is found by no question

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
