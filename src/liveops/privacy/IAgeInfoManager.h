// Notifies listeners when the player has agreed to the terms.
#pragma once
#include "foundation/events/event.h"

struct IAgeInfoManager {
    virtual ~IAgeInfoManager() = default;
    Event<> OnConsentViewShown;   // never raised
    Event<> OnConsentViewClosed;  // the player has agreed
};
