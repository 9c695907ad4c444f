#pragma once
#include "foundation/events/event.h"

struct IMainFlowEvents {
    virtual ~IMainFlowEvents() = default;
    Event<> MainFlowStarted;  // once
    Event<> MainFlowResumed;  // each time it has got the screen …
    Event<> MainFlowLeft;     // … and when something else takes it
};
