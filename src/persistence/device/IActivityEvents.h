// Events of the game's window as a whole.
#pragma once
#include "foundation/events/event.h"

struct IActivityEvents {
    virtual ~IActivityEvents() = default;
    Event<bool> FocusChanged;
    Event<> Resumed;   // the player is back from a pause; not raised for a mere change of focus
    Event<> Quitting;  // anything stored now is still written
};
