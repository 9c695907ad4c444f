// Three-dimensional physics: solid bodies that fall and push each other. The same calls in the same
// order give the same movements, bit by bit, so anything that affects the outcome of a game needs a
// world of its own, filled in a fixed order and stepped by its owner.
#pragma once
#include "bodies.h"

#include <vector>

namespace solids {
// The default for new worlds. A minigame may change it for its levels (ProjectSettingOverrides).
inline Vector3 defaultGravity{0, -9.81f, 0};

struct RayHit {
    Body body;
    Vector3 at;
};

class World {
public:
    explicit World(Vector3 gravity = defaultGravity);
    ~World();

    Body Add(const Hull& hull, const BodyOptions& options);
    Body AddWall(Vector3 middle, Vector3 size);  // a box that never moves
    void Remove(Body body);

    void Step(float seconds);

    // All bodies on the way, the nearest first. The returned list is valid until the next query.
    const std::vector<RayHit>& Cast(Vector3 from, Vector3 to);
    // All bodies that touch the sphere, in the order in which they were added.
    const std::vector<Body>& FindInSphere(Vector3 middle, float radius);

    int BodyCount() const;

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
}  // namespace solids
