// Events for the start and the end of minigame flows.
#pragma once
#include "foundation/events/event.h"

struct IFlow;

// Marks flows that play a single level, for listeners that only care about those.
struct IPlaysMinigameLevel {
    virtual ~IPlaysMinigameLevel() = default;
};

struct IMinigameFlowEvents {
    virtual ~IMinigameFlowEvents() = default;
    Event<const IFlow&> FlowStarted, FlowStopped;
};
