// Turns touches on or off for all canvas views.
#pragma once
#include "foundation/events/event.h"

struct IInputController {
    virtual ~IInputController() = default;
    virtual bool InputEnabled() const = 0;
    virtual void SetInputEnabled(bool enabled) = 0;

    Event<> InputEnabledChanged;  // raised by each SetInputEnabled, even if nothing changes
};
