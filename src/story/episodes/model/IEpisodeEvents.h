#pragma once
#include "foundation/events/event.h"

struct IEpisodeEvents {
    virtual ~IEpisodeEvents() = default;
    Event<> EpisodeModelChanged;  // what depends on the player's episodes is to be looked at again
};
