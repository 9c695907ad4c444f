// A world of what is only seen, such as cloth: as long as it lives the host steps it, after the
// fixed steps of all components. What decides a game is in a World that its owner steps.
#pragma once
#include "world.h"

namespace physics {
class ShownWorld : public World {
public:
    explicit ShownWorld(Vector2 gravity = {0, -9.81f});
    ~ShownWorld();
    ShownWorld(const ShownWorld&) = delete;

    static void StepAll(float seconds);
    static int Count();  // of those that live
};
}  // namespace physics
