// Notifies listeners when the board pauses or continues. It doesn't stop anything itself.
#pragma once
#include "foundation/events/event.h"

struct IGameboardPausing {
    virtual ~IGameboardPausing() = default;
    virtual void Pause() = 0;
    virtual void Unpause() = 0;
    virtual bool IsPaused() const = 0;

    Event<> Paused, Unpaused;  // raised even if nothing changes
};
