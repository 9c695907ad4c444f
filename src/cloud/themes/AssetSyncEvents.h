// Raised whenever everything that features need has been requested. Some of it may have arrived.
#pragma once
#include "foundation/events/event.h"

struct AssetSyncEvents {
    Event<> AssetsSynced;
};
