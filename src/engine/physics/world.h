// Bodies in the plane that fall, push each other and hang on each other, one unit for each metre.
// The same calls in the same order give the same movements, bit by bit: so what decides a game has
// a world of its own, filled in a fixed order.
#pragma once
#include "bodies.h"

#include <memory>
#include <optional>
#include <vector>

namespace physics {
struct HingeOptions {
    Vector2 at;                            // in the world, as the bodies lie now
    std::optional<float> lowest, highest;  // angle of the second, seen from the first, from now on
    bool collide = false;                  // whether the two touch each other
};

struct SpringOptions {
    Vector2 from, to;             // on the first and second body, in the world
    std::optional<float> length;  // else as far as they are now
    float frequency = 0;          // swings for each second; 0 makes a rod
    float dampingRatio = 0;       // 1 comes to rest without a swing
    bool collide = false;
};

// Of a shape that tells its touches, with another.
struct Touch {
    Shape teller, other;
};

struct RayHit {
    Shape shape;
    Vector2 at, normal;
};

class World {
public:
    static constexpr std::uint16_t allLayers = 0xffff;

    explicit World(Vector2 gravity = {0, -9.81f});
    // Not to look whether something leaps over a wall in a single step: where many lie close
    // together, that is most of the work.
    void IgnoreLeaps();
    ~World();

    Body Add(const BodyOptions&);
    void Remove(Body);  // with its shapes and joints
    Joint AddHinge(Body first, Body second, const HingeOptions&);
    Joint AddSpring(Body first, Body second, const SpringOptions&);
    void Remove(Joint);

    void Step(float seconds);

    // What began in the last step, without what has ended since.
    const std::vector<Touch>& NewTouches() const;

    // All questions hear of shapes that only notice, too. A list holds until the next question.
    const std::vector<Shape>& FindInBox(Vector2 centre, Vector2 size,
                                        std::uint16_t layers = allLayers);
    const std::vector<Shape>& FindInCircle(Vector2 centre, float radius,
                                           std::uint16_t layers = allLayers);
    const std::vector<Shape>& FindOverlapping(
        Shape, std::uint16_t layers = allLayers);  // without those of its own body
    bool IsFree(Vector2 centre, float radius, std::uint16_t layers = allLayers);
    std::optional<RayHit> Cast(Vector2 from, Vector2 to,
                               std::uint16_t layers = allLayers) const;  // the first that it meets

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
}  // namespace physics
