// Decides when downloaded level databases replace those in use: only between levels.
#pragma once
#include "foundation/flows/full_screen.h"
#include "level/session/ILevelSessionEvents.h"

#include <string>

struct ILevelAssetDatabasesSync {
    virtual ~ILevelAssetDatabasesSync() = default;
    Event<> Sync;  // raised when the databases may be replaced
};

// Raises Sync after each level that was played, even if the next one follows at once, and whenever
// the main screen is back.
class LevelAssetDatabasesSync : public ILevelAssetDatabasesSync {
public:
    LevelAssetDatabasesSync(IFullScreenManager& fullScreenManager, ILevelSessionEvents& levels)
        : changed_(fullScreenManager.PostChange.Register(
              [this](const ChangeInfo& change) { return SyncOnMainMap(change.nextOwner); })),
          levelEnded_(levels.SessionEnded.Connect([this](const auto&) { Sync.Raise(); })) {}

private:
    Routine SyncOnMainMap(std::shared_ptr<IFullScreenOwner> owner) {
        if (std::dynamic_pointer_cast<IMainMapState>(owner)) Sync.Raise();
        co_return;
    }

    const Connection changed_, levelEnded_;
};

struct ILevelAssetDatabaseBundleLoader {
    virtual ~ILevelAssetDatabaseBundleLoader() = default;
    Event<const std::string&> ReceivedNewBundle;  // the argument is the id of the replaced database
};
