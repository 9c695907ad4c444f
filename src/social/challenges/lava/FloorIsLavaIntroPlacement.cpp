#include "FloorIsLavaIntroPlacement.h"

#include "FloorIsLavaAvatars.h"
#include "FloorIsLavaFlows.h"
#include "FloorIsLavaPrize.h"
#include "FloorIsLavaReadiness.h"
#include "liveops/placements/IPlacementViewPresenter.h"

Routine FloorIsLavaIntroPlacement::Run(IPlacementViewMediator& placementViewMediator) {
    const std::string id = std::to_string(seedRetriever_.GetSeed());
    if (!readyQuery_.CanShowFeature() ||
        progression_.ProgressionState() != BattleRoyaleProgressionState::Ready ||
        lastShownSeed_.Load() == id)
        return {};
    lastShownSeed_.Save(id);
    return flows_.RunMainFlow(placementViewMediator);
}

FloorIsLavaPrizePlacement::FloorIsLavaPrizePlacement(FloorIsLavaPrize& prize,
                                                     const FloorIsLavaFlows& flows,
                                                     const IBattleRoyaleProgression& progression,
                                                     IBattleRoyaleActivator& activator,
                                                     IPlacementRunnableRegistry& registry)
    : prize_(prize),
      flows_(flows),
      activator_(activator),
      runEnded_(activator.FeatureWillDeactivate.Connect([this, &progression] {
          hadUnfinishedSprint_ =
              progression.ProgressionState() == BattleRoyaleProgressionState::InProgress &&
              progression.Progress() > 0;
      })) {
    registry.Register(*this);
}

// If the next run has already started, doesn't report the end of the last one, because the player
// is then invited to the new run.
Routine FloorIsLavaPrizePlacement::Run(IPlacementViewMediator& placementViewMediator) {
    return std::exchange(hadUnfinishedSprint_, false) && !activator_.IsActive()
               ? flows_.ShowRunOverMessage(placementViewMediator)
               : prize_.PresentUnclaimed();
}
