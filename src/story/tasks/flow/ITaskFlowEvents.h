// Raised when the player presses one of these buttons in the list of tasks.
#pragma once
#include "foundation/events/event.h"

struct ITaskFlowEvents {
    virtual ~ITaskFlowEvents() = default;
    Event<> PlayLevelClicked;
    Event<> CompleteEpisodeClicked;
};
