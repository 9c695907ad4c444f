#pragma once
#include "foundation/events/event.h"

struct IEpisodeEvents {
    virtual ~IEpisodeEvents() = default;
    Event<> EpisodeModelChanged;  // update everything that depends on the player's episodes
};
