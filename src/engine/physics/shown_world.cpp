#include "shown_world.h"

namespace physics {
static std::vector<ShownWorld*> shownWorlds;

ShownWorld::ShownWorld(Vector2 gravity) : World(gravity) { shownWorlds.push_back(this); }
ShownWorld::~ShownWorld() { std::erase(shownWorlds, this); }

void ShownWorld::StepAll(float seconds) {
    for (ShownWorld* const world : shownWorlds) world->Step(seconds);
}
int ShownWorld::Count() { return int(shownWorlds.size()); }
}  // namespace physics
