// Opens views of the jam challenge when the player returns to the main screen.
#pragma once
#include "foundation/events/event.h"
#include "liveops/placements/IPlacementRunnable.h"
#include "persistence/store/KorvanePlayerPrefs.h"

class FloorIsLavaAvatarSeedRetriever;
class FloorIsLavaFlows;
class FloorIsLavaPrize;
struct IBattleRoyaleActivator;
struct IBattleRoyaleProgression;
struct IFloorIsLavaReadyQuery;

// Invites the player to each sprint only once, even if they close the invitation without starting.
class FloorIsLavaIntroPlacement : public IPlacementRunnableNoBreak {
public:
    FloorIsLavaIntroPlacement(const FloorIsLavaFlows& flows,
                              const IFloorIsLavaReadyQuery& readyQuery,
                              const IBattleRoyaleProgression& progression,
                              const FloorIsLavaAvatarSeedRetriever& seedRetriever,
                              IPlacementRunnableRegistry& registry)
        : flows_(flows),
          readyQuery_(readyQuery),
          progression_(progression),
          seedRetriever_(seedRetriever) {
        registry.Register(*this);
    }
    std::string ID() const override { return "FloorIsLavaIntro"; }
    Routine Run(IPlacementViewMediator& placementViewMediator) override;

private:
    const FloorIsLavaFlows& flows_;
    const IFloorIsLavaReadyQuery& readyQuery_;
    const IBattleRoyaleProgression& progression_;
    const FloorIsLavaAvatarSeedRetriever& seedRetriever_;
    PlayerPrefsSignedString lastShownSeed_{"FloorIsLava",
                                           "PlacementShown"};  // seed at the last invitation
};

// Informs the player that a run has ended, if there was an uncollected prize, or an unfinished
// sprint with at least one win.
class FloorIsLavaPrizePlacement : public IPlacementRunnableNoBreak {
public:
    FloorIsLavaPrizePlacement(FloorIsLavaPrize& prize, const FloorIsLavaFlows& flows,
                              const IBattleRoyaleProgression& progression,
                              IBattleRoyaleActivator& activator,
                              IPlacementRunnableRegistry& registry);
    std::string ID() const override { return "FloorIsLavaPrize"; }
    Routine Run(IPlacementViewMediator& placementViewMediator) override;

private:
    FloorIsLavaPrize& prize_;
    const FloorIsLavaFlows& flows_;
    const IBattleRoyaleActivator& activator_;
    bool hadUnfinishedSprint_ = false;
    const Connection runEnded_;
};
