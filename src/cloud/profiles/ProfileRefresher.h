// The player may choose another name and face on another device: each run asks for them again.
#pragma once
#include "cloud/accounts/IProfileAccess.h"
#include "cloud/sync/ICloudSynchronizer.h"

struct ProfileRefresher {
    ProfileRefresher(ISynchronizationEvents& runs, IProfileAccess& profileAccess)
        : started(runs.SynchronizationStarted.Connect(
              [&profileAccess] { profileAccess.ClearCachedCloudProfile(); })) {}
    const Connection started;
};
