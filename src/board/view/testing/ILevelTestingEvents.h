#pragma once
#include "foundation/events/event.h"

struct ILevelTestingEvents {
    virtual ~ILevelTestingEvents() = default;
    Event<> LevelStarted;  // out of the developers' list
};
