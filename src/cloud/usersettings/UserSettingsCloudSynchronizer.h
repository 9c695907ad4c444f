// Synchronises the player's document with its copy in the cloud. Each run does the first of these
// that applies: it sends an unanswered change again, fetches the copy if this device has none,
// sends local changes, or fetches the copy if another device may have changed it.
#pragma once
#include "UserSettingsRequests.h"
#include "UserSettingsSelector.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"

class CompatibilityHandler;
struct ICloudDataCache;
struct IDataMerger;

class UserSettingsCloudSynchronizer : public IUserSettingsCloudSynchronizer {
public:
    struct Services {
        const IAccount& account;
        ICloudDataCache& cloudData;
        IDataMerger& merger;
        UserSettingsRequests& requests;
        UserSettingsSelector& selector;
        CompatibilityHandler& compatibility;
        UserStore& userStore;
    };
    explicit UserSettingsCloudSynchronizer(Services needs) : services_(needs) {}

    Routine Synchronize(EnumeratorResult<bool> result) override;
    bool IsSynchronizing() const override { return syncInProgress_; }

private:
    bool IsBlocked() const;
    Routine SyncInternal(EnumeratorResult<bool> result);
    Routine SendChanges(EnumeratorResult<bool> result);
    Routine Download(EnumeratorResult<bool> result);
    Routine Merge(UserSettingsDTO userSettings);

    const Services services_;
    bool syncInProgress_ = false;
    // True if the player has chosen another player's progress: the game is about to quit, and the
    // next start uses that.
    bool isSwitchingPlayer_ = false;
};
