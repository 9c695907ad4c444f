// Level databases that have been downloaded take the place of those in use while no level is
// loaded.
#pragma once
#include "foundation/flows/full_screen.h"

#include <string>

struct ILevelAssetDatabasesSync {
    virtual ~ILevelAssetDatabasesSync() = default;
    Event<> Sync;  // now
};

// Each time the main map has got the screen. As long as there is none, they wait for the next
// start.
class LevelAssetDatabasesSync : public ILevelAssetDatabasesSync {
public:
    explicit LevelAssetDatabasesSync(IFullScreenManager& fullScreenManager)
        : changed_(fullScreenManager.PostChange.Register(
              [this](const ChangeInfo& change) { return SyncOn(change.nextOwner); })) {}

private:
    Routine SyncOn(std::shared_ptr<IFullScreenOwner> owner) {
        if (std::dynamic_pointer_cast<IMainMapState>(owner)) Sync.Raise();
        co_return;
    }

    const Connection changed_;
};

struct ILevelAssetDatabaseBundleLoader {
    virtual ~ILevelAssetDatabaseBundleLoader() = default;
    Event<const std::string&> ReceivedNewBundle;  // the database with this id is another one
};
