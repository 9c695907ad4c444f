#include "ILevelSessionEvents.h"
#include "boot/di/Container.h"

void RegisterLevelSession(Container& c) {
    c.AddClass<ILevelSessionEvents>("LevelAbstractionsSystem").As<ILevelSessionEvents>();
}
