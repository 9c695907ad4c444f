// The parts of a world of solid bodies. Bodies are small handles: copy them freely, but don't use
// them after World::Remove. A default-constructed one is empty.
#pragma once
#include "foundation/values/quaternion.h"

#include <memory>
#include <span>

class btConvexHullShape;
class btRigidBody;

namespace solids {
// Base class for objects that can be found by their body. They must outlive it.
class Owner {
public:
    virtual ~Owner() = default;
};

// A convex shape whose corners are the outermost of some points. Copies and bodies share it.
class Hull {
public:
    Hull() = default;
    // Has at most 27 vertices: more would be slower, but would hardly change how it falls.
    static Hull FromPoints(std::span<const Vector3> points);

    int Corners() const;

private:
    friend class World;
    std::shared_ptr<btConvexHullShape> shape_;
};

struct BodyOptions {
    Vector3 position;  // of the origin of its hull's points
    Quaternion rotation;
    float mass = 1;  // 0: it never moves
    float friction = 0.5f;
    float bounciness = 0;
    float damping = 0, angularDamping = 0;  // share of its speed lost per second, from 0 to 1
    Owner* owner = nullptr;
};

class Body {
public:
    Body() = default;

    Vector3 Position() const;
    Quaternion GetRotation() const;
    bool IsAwake() const;  // a body at rest falls asleep after a while, and then costs nothing
    Owner* GetOwner() const;

    void AddForce(Vector3 force);  // at its centre, during the next step; wakes it
    void MoveTo(Vector3 place, const Quaternion& turn);  // at once, through anything in its way
    void SetVelocity(Vector3 velocity);
    void Hold();     // from now on only MoveTo moves it; it still pushes others
    void Release();  // undoes Hold: it falls again

    explicit operator bool() const { return body_; }
    bool operator==(const Body&) const = default;

private:
    friend class World;
    explicit Body(btRigidBody* body) : body_(body) {}
    btRigidBody* body_ = nullptr;
};
}  // namespace solids
