// What happens in the list of tasks.
#pragma once
#include "foundation/events/event.h"

struct IChooseTaskEvents {
    virtual ~IChooseTaskEvents() = default;
    Event<> NotEnoughCurrency;  // the view that told so has been answered
};
