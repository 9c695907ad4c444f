// What the jam shows by itself when the player comes back to the main screen.
#pragma once
#include "liveops/placements/IPlacementRunnable.h"
#include "persistence/store/KorvanePlayerPrefs.h"

class FloorIsLavaAvatarSeedRetriever;
class FloorIsLavaFlows;
class FloorIsLavaPrize;
struct IBattleRoyaleProgression;
struct IFloorIsLavaReadyQuery;

// The invitation: once for each sprint that could begin, also when the player has sent it away.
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
    PlayerPrefsSignedString shown_{"FloorIsLava", "PlacementShown"};  // the last one
};

// A prize that was paid because the run has ended.
class FloorIsLavaPrizePlacement : public IPlacementRunnableNoBreak {
public:
    FloorIsLavaPrizePlacement(FloorIsLavaPrize& prize, IPlacementRunnableRegistry& registry)
        : prize_(prize) {
        registry.Register(*this);
    }
    std::string ID() const override { return "FloorIsLavaPrize"; }
    Routine Run(IPlacementViewMediator& placementViewMediator) override;

private:
    FloorIsLavaPrize& prize_;
};
