// Synchronises the player's document with the cloud's copy.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IUserSettingsCloudSynchronizer {
    virtual ~IUserSettingsCloudSynchronizer() = default;
    Event<> SettingsSynced;
    // If a synchronisation is already running, this only waits for its end.
    virtual Routine Synchronize(EnumeratorResult<bool> result) = 0;
    virtual bool IsSynchronizing() const = 0;
};

// Stands in for the synchroniser, because the document is created long before the account. Does
// nothing until the synchroniser is connected.
class SynchronizerSlot : public IUserSettingsCloudSynchronizer {
public:
    void Connect(IUserSettingsCloudSynchronizer& synchronizer) {
        synchronizer_ = &synchronizer;
        synced_ = synchronizer.SettingsSynced.Connect([this] { SettingsSynced.Raise(); });
    }

    Routine Synchronize(EnumeratorResult<bool> result) override {
        return synchronizer_ ? synchronizer_->Synchronize(result) : DoNothing();
    }
    bool IsSynchronizing() const override {
        return synchronizer_ && synchronizer_->IsSynchronizing();
    }

private:
    static Routine DoNothing() { co_return; }

    IUserSettingsCloudSynchronizer* synchronizer_ = nullptr;
    Connection synced_;
};
