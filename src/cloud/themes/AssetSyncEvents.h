// Raised each time all that features need has been asked for: some of it may be here now.
#pragma once
#include "foundation/events/event.h"

struct AssetSyncEvents {
    Event<> AssetsSynced;
};
