// When a minigame has the screen.
#pragma once
#include "foundation/events/event.h"

struct IFlow;

// On the flow of a single level, for those who only want to hear of these.
struct IPlaysMinigameLevel {
    virtual ~IPlaysMinigameLevel() = default;
};

struct IMinigameFlowEvents {
    virtual ~IMinigameFlowEvents() = default;
    Event<const IFlow&> FlowStarted, FlowStopped;
};
