// What the host tells of the game's window as a whole.
#pragma once
#include "foundation/events/event.h"

struct IActivityEvents {
    virtual ~IActivityEvents() = default;
    Event<bool> FocusChanged;
    Event<> Resumed;   // the player is back from a pause; a mere change of focus is none
    Event<> Quitting;  // what is stored now is still written
};
