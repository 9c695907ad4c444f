// Raised when the player leaves the list of tasks to play a level, or to complete the episode.
#pragma once
#include "foundation/events/event.h"

struct ITaskFlowEvents {
    virtual ~ITaskFlowEvents() = default;
    Event<> PlayLevelClicked;
    Event<> CompleteEpisodeClicked;
};
