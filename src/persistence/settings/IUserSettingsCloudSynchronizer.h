// Brings the player's document and the cloud's copy of it together.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IUserSettingsCloudSynchronizer {
    virtual ~IUserSettingsCloudSynchronizer() = default;
    Event<> SettingsSynced;
    // While a run goes on, another one only waits for its end.
    virtual Routine Synchronize(EnumeratorResult<bool> result) = 0;
    virtual bool IsSynchronizing() const { return false; }
};

// Stands in as long as there is no cloud.
struct IdleSynchronizer : IUserSettingsCloudSynchronizer {
    Routine Synchronize(EnumeratorResult<bool>) override { co_return; }
};
