// Tells when a player has agreed to the terms.
#pragma once
#include "foundation/events/event.h"

struct IAgeInfoManager {
    virtual ~IAgeInfoManager() = default;
    Event<> OnConsentViewShown;   // nobody raises it
    Event<> OnConsentViewClosed;  // the player has agreed
};
