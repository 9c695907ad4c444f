#pragma once
#include "foundation/events/event.h"

struct IEpisodeEvents {
    virtual ~IEpisodeEvents() = default;
    Event<> EpisodeModelChanged;  // listeners must update what depends on the player's episodes
};
