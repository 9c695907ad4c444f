// The one switch for the touches of all canvas views.
#pragma once
#include "foundation/events/event.h"

struct IInputController {
    virtual ~IInputController() = default;
    virtual bool InputEnabled() const = 0;
    virtual void SetInputEnabled(bool enabled) = 0;

    Event<> InputEnabledChanged;  // it was written; maybe nothing has changed
};
