// What a world of solid things is made of. Bodies are small handles: copy them freely, and use none
// after its World::Remove. A default one stands for nothing.
#pragma once
#include "foundation/values/turn.h"

#include <memory>
#include <span>

class btConvexHullShape;
class btRigidBody;

namespace solids {
// Whoever wants to be found by his body. He outlives it.
class Owner {
public:
    virtual ~Owner() = default;
};

// A shape without dents, tightly around some points. Copies share it, and so do bodies.
class Hull {
public:
    Hull() = default;
    // It has 27 corners at most: more would cost much, and fall the same way.
    static Hull Around(std::span<const Vector3> points);

    int Corners() const;

private:
    friend class World;
    std::shared_ptr<btConvexHullShape> shape_;
};

struct BodyOptions {
    Vector3 place;  // of the point that its hull was measured from
    Turn turn;
    float mass = 1;  // 0: nothing moves it
    float friction = 0.5f;
    float bounciness = 0;
    float damping = 0, angularDamping = 0;  // of its speed, for each second: from 0 to 1
    Owner* owner = nullptr;
};

class Body {
public:
    Body() = default;

    Vector3 Place() const;
    Turn GetTurn() const;
    bool IsAwake() const;  // what lies still sleeps after a while, and costs nothing
    Owner* GetOwner() const;

    void AddForce(Vector3 force);                  // at its middle, during the next step; wakes it
    void MoveTo(Vector3 place, const Turn& turn);  // at once, whatever is in its way
    void SetVelocity(Vector3 velocity);
    void Hold();     // from now on it only goes where it is moved, and pushes others
    void Release();  // … and falls again

    explicit operator bool() const { return body_; }
    bool operator==(const Body&) const = default;

private:
    friend class World;
    explicit Body(btRigidBody* body) : body_(body) {}
    btRigidBody* body_ = nullptr;
};
}  // namespace solids
