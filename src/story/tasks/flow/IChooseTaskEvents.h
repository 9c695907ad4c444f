// Events of the list of tasks.
#pragma once
#include "foundation/events/event.h"

struct IChooseTaskEvents {
    virtual ~IChooseTaskEvents() = default;
    Event<> NotEnoughCurrency;  // raised once the player has answered the message about it
};
