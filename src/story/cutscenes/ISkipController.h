// Connects the skip button to the scenes that are playing: they set whether there's anything to
// skip, and are notified when it's pressed.
#pragma once
#include "foundation/events/event.h"

struct ISkipController {
    virtual ~ISkipController() = default;
    virtual bool SkipEnabled() const = 0;
    virtual void SetSkipEnabled(bool enabled) = 0;
    virtual void RequestSkip() = 0;  // does nothing if there's nothing to skip

    Event<> OnSkipEnabledChanged, OnSkip;
};
