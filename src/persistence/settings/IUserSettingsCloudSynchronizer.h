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
    virtual bool IsSynchronizing() const = 0;
};

// The document is there long before the account with which it's synchronised. Until then nothing
// happens.
class SynchronizerSlot : public IUserSettingsCloudSynchronizer {
public:
    void Connect(IUserSettingsCloudSynchronizer& synchronizer) {
        synchronizer_ = &synchronizer;
        synced_ = synchronizer.SettingsSynced.Connect([this] { SettingsSynced.Raise(); });
    }

    Routine Synchronize(EnumeratorResult<bool> result) override {
        return synchronizer_ ? synchronizer_->Synchronize(result) : Nothing();
    }
    bool IsSynchronizing() const override {
        return synchronizer_ && synchronizer_->IsSynchronizing();
    }

private:
    static Routine Nothing() { co_return; }

    IUserSettingsCloudSynchronizer* synchronizer_ = nullptr;
    Connection synced_;
};
