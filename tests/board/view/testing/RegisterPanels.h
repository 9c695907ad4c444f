// Registers the components of the level-testing views, once for the whole test program.
#pragma once
#include "engine/canvas/register.h"

void RegisterLevelTestingClasses();

inline void RegisterPanels() {
    static const bool registered = (RegisterCanvas(), RegisterLevelTestingClasses(), true);
    static_cast<void>(registered);
}
