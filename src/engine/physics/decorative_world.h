// A world for things that are only for show, such as cloth. The host steps it after the fixed steps
// of all components. For anything that affects the outcome of a game, use a World and step it
// yourself.
#pragma once
#include "world.h"

namespace physics {
class DecorativeWorld : public World {
public:
    explicit DecorativeWorld(Vector2 gravity = {0, -9.81f});
    ~DecorativeWorld();
    DecorativeWorld(const DecorativeWorld&) = delete;

    static void StepAll(float seconds);
    static int Count();  // of existing worlds
};
}  // namespace physics
