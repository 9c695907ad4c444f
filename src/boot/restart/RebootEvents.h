// Raised when a restart of the game is requested, and when it restarts.
#pragma once
#include "foundation/events/event.h"

struct RebootEvents {
    Event<> RebootRequestEvent;
    Event<> RebootEvent;
    void InvokeRebootRequest() { RebootRequestEvent.Raise(); }
    void InvokeReboot() { RebootEvent.Raise(); }
};
