// Tells listeners that the board pauses or goes on. It stops nothing itself.
#pragma once
#include "foundation/events/event.h"

struct IGameboardPausing {
    virtual ~IGameboardPausing() = default;
    virtual void Pause() = 0;
    virtual void Unpause() = 0;
    virtual bool IsPaused() const = 0;

    Event<> Paused, Unpaused;  // also when nothing changes by it
};
