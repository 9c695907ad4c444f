// Downloads what features need: when the game has started, when the player comes back to it, when
// the calendar arrives, before the screen changes, and when a new manifest has been loaded, which
// may list newer versions. Then raises AssetsSynced.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

struct AssetSyncEvents;
struct IApplicationLifeCycleEvents;
struct IContentManifestTransition;
struct IFeatureEvents;
struct IFullScreenManager;
struct IPrerequisites;

class PrerequisiteResolver {
public:
    static constexpr float maxWait = 2;  // seconds; downloads then continue in the background

    PrerequisiteResolver(IPrerequisites& prerequisites, AssetSyncEvents& assetSyncEvents,
                         IApplicationLifeCycleEvents& lifeCycle,
                         IFullScreenManager& fullScreenManager,
                         IContentManifestTransition& manifests, IFeatureEvents& features);

    void Resolve();  // does nothing if it's already running

private:
    Routine ResolveAll();
    Routine ResolveAndWait();

    IPrerequisites& prerequisites_;
    AssetSyncEvents& assetSyncEvents_;
    bool hasBooted_ = false;
    const Connection connections_[5];
    Fiber fiber_;
    float waited_ = 0;  // seconds spent waiting for the current downloads
};
