#pragma once
#include "foundation/events/event.h"

struct IMainFlowEvents {
    virtual ~IMainFlowEvents() = default;
    Event<> MainFlowStarted;  // raised once
    Event<> MainFlowResumed;  // each time the main flow gets the screen
    Event<> MainFlowLeft;     // each time something else takes the screen
};
