// Lets spawning check for the locked areas of a level.
#pragma once
#include "board/model/Coord.h"

struct IUnlockableAreas {
    virtual ~IUnlockableAreas() = default;
    virtual bool IsLocationDisabled(Coord at) const = 0;
};
