#include "PrerequisiteResolver.h"

#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/content/IContentManifestTransition.h"
#include "cloud/prerequisites/IPrerequisites.h"
#include "cloud/themes/AssetSyncEvents.h"
#include "engine/web/game_service.h"
#include "foundation/flows/full_screen.h"
#include "foundation/time/clock.h"
#include "liveops/features/IFeatureEvents.h"

#include <utility>

PrerequisiteResolver::PrerequisiteResolver(IPrerequisites& prerequisites,
                                           AssetSyncEvents& assetSyncEvents,
                                           IApplicationLifeCycleEvents& lifeCycle,
                                           IFullScreenManager& fullScreenManager,
                                           IContentManifestTransition& manifests,
                                           IFeatureEvents& features)
    : prerequisites_(prerequisites),
      assetSyncEvents_(assetSyncEvents),
      connections_{lifeCycle.BootCompleted.Connect([this] {
                       hasBooted_ = true;
                       Resolve();
                   }),
                   lifeCycle.ApplicationWillEnterForeground.Connect([this] { Resolve(); }),
                   fullScreenManager.PreChange.Register(
                       [this](const ChangeInfo&) { return ResolveAndWait(); }),
                   manifests.NewManifestLoaded.Register([this] { return ResolveAndWait(); }),
                   features.OnFeatureListUpdated.Connect([this] {
                       if (hasBooted_) Resolve();
                   })} {}

void PrerequisiteResolver::Resolve() {
    if (!fiber_.IsTerminated()) return;
    waited_ = 0;
    fiber_.Start(ResolveAll());
}

Routine PrerequisiteResolver::ResolveAll() {
    co_yield prerequisites_.ResolveAllProviders();
    assetSyncEvents_.AssetsSynced.Raise();
}

// Ends in the same frame if nothing is missing. A download can hold up several screens, but only
// for a limited time in total.
Routine PrerequisiteResolver::ResolveAndWait() {
    Resolve();
    // With --step, frames are faster than archives can be opened. So this counts real seconds, and
    // waits longer.
    constexpr float longestWithFixedFrames = 10;
    const bool areFixed = webTimeFollowsFrames;
    for (double last = RealTime(); !fiber_.IsTerminated();) {
        if (waited_ >= (areFixed ? longestWithFixedFrames : maxWait)) co_return;
        co_yield NextStep;
        const double now = RealTime();
        waited_ += areFixed ? float(now - std::exchange(last, now)) : frameClock.unscaledStep;
    }
}
