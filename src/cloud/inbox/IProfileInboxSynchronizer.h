// For those who show what others have sent: the newest of it, now.
#pragma once
#include "foundation/fibers/routine.h"

struct IProfileInboxSynchronizer {
    virtual ~IProfileInboxSynchronizer() = default;
    virtual Routine SynchronizeNow() = 0;  // without a connection it stays as it is
};
