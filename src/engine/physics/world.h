// Two-dimensional physics: bodies fall, push each other and can be joined. One unit is a metre. The
// same calls in the same order give the same movements, bit by bit, so anything that affects the
// outcome of a game needs a world of its own, filled in a fixed order.
#pragma once
#include "bodies.h"

#include <memory>
#include <optional>
#include <vector>

namespace physics {
struct HingeOptions {
    Vector2 at;                            // in the world; the bodies must already be in place
    std::optional<float> lowest, highest;  // the second body's angle to the first; 0: as it is now
    bool collide = false;                  // whether the two bodies touch each other
};

struct SpringOptions {
    Vector2 from, to;             // the ends on the first and the second body, in the world
    std::optional<float> length;  // if not set, the present distance
    float frequency = 0;          // oscillations per second; 0: a rigid rod
    float dampingRatio = 0;       // 1: comes to rest without oscillating
    bool collide = false;
};

// A contact between two shapes, of which "reporter" has reportsTouches.
struct Touch {
    Shape reporter, other;
};

struct RayHit {
    Shape shape;
    Vector2 at, normal;
};

class World {
public:
    static constexpr std::uint16_t allLayers = 0xffff;

    explicit World(Vector2 gravity = {0, -9.81f});
    // Stops checking whether bodies jump through a wall in a single step. If many are close
    // together, that check is most of the work.
    void DisableContinuousCollision();
    ~World();

    Body Add(const BodyOptions&);
    void Remove(Body);  // also removes its shapes and joints
    Joint AddHinge(Body first, Body second, const HingeOptions&);
    Joint AddSpring(Body first, Body second, const SpringOptions&);
    void Remove(Joint);

    void Step(float seconds);

    // Contacts that began in the last step and haven't ended since.
    const std::vector<Touch>& NewTouches() const;

    // All queries also find sensors. The returned list is valid until the next query.
    const std::vector<Shape>& FindInBox(Vector2 centre, Vector2 size,
                                        std::uint16_t layers = allLayers);
    const std::vector<Shape>& FindInCircle(Vector2 centre, float radius,
                                           std::uint16_t layers = allLayers);
    // Leaves out the shapes of the same body.
    const std::vector<Shape>& FindOverlapping(Shape, std::uint16_t layers = allLayers);
    bool IsFree(Vector2 centre, float radius, std::uint16_t layers = allLayers);
    // Returns the first hit.
    std::optional<RayHit> Cast(Vector2 from, Vector2 to, std::uint16_t layers = allLayers) const;

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
}  // namespace physics
