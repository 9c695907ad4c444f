// Events of the game's window as a whole.
#pragma once
#include "foundation/events/event.h"

struct IActivityEvents {
    virtual ~IActivityEvents() = default;
    Event<bool> FocusChanged;
    // The player is back from a pause. Not raised for a mere change of focus, or after something
    // that the game itself has opened.
    Event<> Resumed;
    Event<> Quitting;  // anything stored now is still written
};
