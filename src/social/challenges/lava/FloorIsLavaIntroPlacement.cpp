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
        shown_.Load() == id)
        return {};
    shown_.Save(id);
    return flows_.RunMainFlow(placementViewMediator);
}

Routine FloorIsLavaPrizePlacement::Run(IPlacementViewMediator&) {
    return prize_.PresentUnclaimed();
}
