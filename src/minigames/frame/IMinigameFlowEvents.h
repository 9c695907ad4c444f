// Events for the start and the end of minigame flows.
#pragma once
#include "foundation/events/event.h"

struct IFlow;

// Marks flows that play a single level, for listeners that ignore all others.
struct IPlaysMinigameLevel {
    virtual ~IPlaysMinigameLevel() = default;
};

struct IMinigameFlowEvents {
    virtual ~IMinigameFlowEvents() = default;
    Event<const IFlow&> FlowStarted, FlowStopped;
};
