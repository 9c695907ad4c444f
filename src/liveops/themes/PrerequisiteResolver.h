// Fetches what features need: when the game has started, when the player comes back to it, when the
// calendar has come, with each change of the screen, and with each newer manifest, which may bring
// newer versions. Then everybody hears that some of it may be here.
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
    static constexpr float longestWait = 2;  // seconds; the rest goes on beside the game

    PrerequisiteResolver(IPrerequisites& prerequisites, AssetSyncEvents& assetSyncEvents,
                         IApplicationLifeCycleEvents& lifeCycle,
                         IFullScreenManager& fullScreenManager,
                         IContentManifestTransition& manifests, IFeatureEvents& features);

    void Resolve();  // unless it's going on

private:
    Routine ResolveAll();
    Routine ResolveAndWait();

    IPrerequisites& prerequisites_;
    AssetSyncEvents& assetSyncEvents_;
    bool hasBooted_ = false;
    const Connection connections_[5];
    Fiber fiber_;
    float waited_ = 0;  // seconds, for what is being fetched now
};
