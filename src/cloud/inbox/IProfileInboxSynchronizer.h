// Fetches the latest items that others have sent, for code that shows them.
#pragma once
#include "foundation/fibers/routine.h"

struct IProfileInboxSynchronizer {
    virtual ~IProfileInboxSynchronizer() = default;
    virtual Routine SynchronizeNow() = 0;  // without a connection nothing changes
};
