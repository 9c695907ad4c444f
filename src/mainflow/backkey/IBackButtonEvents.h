// The back key, for code that doesn't belong to a view. Views use a BackButtonTrigger.
#pragma once
#include "foundation/events/event.h"

struct IBackButtonEvents {
    virtual ~IBackButtonEvents() = default;
    Event<> BackButtonClicked;  // raise it to press the key
};
