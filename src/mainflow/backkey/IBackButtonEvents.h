// The back key, for those that stand on no view. Views have a BackButtonTrigger.
#pragma once
#include "foundation/events/event.h"

struct IBackButtonEvents {
    virtual ~IBackButtonEvents() = default;
    Event<> BackButtonClicked;  // whoever raises it presses the key
};
