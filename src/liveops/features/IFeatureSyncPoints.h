// The moments at which features may change what is on the screen.
#pragma once
#include "foundation/events/event.h"

struct IFeatureSyncPoints {
    virtual ~IFeatureSyncPoints() = default;
    Event<> SafeForFeaturesToSync;
};
