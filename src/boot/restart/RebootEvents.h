// Somebody wants the game to begin anew, and the moment at which it does.
#pragma once
#include "foundation/events/event.h"

struct RebootEvents {
    Event<> RebootRequestEvent;
    Event<> RebootEvent;
    void InvokeRebootRequest() { RebootRequestEvent.Raise(); }
    void InvokeReboot() { RebootEvent.Raise(); }
};
