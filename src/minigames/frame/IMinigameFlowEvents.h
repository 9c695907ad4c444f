// When a minigame has the screen.
#pragma once
#include "foundation/events/event.h"

struct IMinigameFlowEvents {
    virtual ~IMinigameFlowEvents() = default;
    Event<> FlowStarted, FlowStopped;
};
