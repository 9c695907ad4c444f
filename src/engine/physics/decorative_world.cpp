#include "decorative_world.h"

namespace physics {
static std::vector<DecorativeWorld*> decorativeWorlds;

DecorativeWorld::DecorativeWorld(Vector2 gravity) : World(gravity) {
    decorativeWorlds.push_back(this);
}
DecorativeWorld::~DecorativeWorld() { std::erase(decorativeWorlds, this); }

void DecorativeWorld::StepAll(float seconds) {
    for (DecorativeWorld* const world : decorativeWorlds) world->Step(seconds);
}
int DecorativeWorld::Count() { return int(decorativeWorlds.size()); }
}  // namespace physics
