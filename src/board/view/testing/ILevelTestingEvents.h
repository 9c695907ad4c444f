#pragma once
#include "foundation/events/event.h"

struct ILevelTestingEvents {
    virtual ~ILevelTestingEvents() = default;
    Event<> LevelStarted;  // by a developer, from the list or by command
};
