// Raised after downloads for features have ended. Some files may still be missing.
#pragma once
#include "foundation/events/event.h"

struct AssetSyncEvents {
    Event<> AssetsSynced;
};
