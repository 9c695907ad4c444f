// The button that skips scenes: whether there is anything to skip, and that it was pressed. Shared
// by all scenes that play.
#pragma once
#include "foundation/events/event.h"

struct ISkipController {
    virtual ~ISkipController() = default;
    virtual bool SkipEnabled() const = 0;
    virtual void SetSkipEnabled(bool enabled) = 0;
    virtual void RequestSkip() = 0;  // nothing happens while it isn't enabled

    Event<> OnSkipEnabledChanged, OnSkip;
};
