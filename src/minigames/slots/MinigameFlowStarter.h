// Starts a minigame in place of the next main level, and makes sure that players don't miss it.
#pragma once
#include "foundation/events/event.h"
#include "level/session/ILevelFlowStarter.h"

struct IFlowStack;
struct ILevelEndActionOverride;
struct ILevelSessionEvents;
struct IMainProgressionModel;
struct IMinigameMainProgressionModel;
struct IPlayMainProgressionMinigameFlowFactory;

class MinigameFlowStarter final : public IExternalLevelFlowStarter {
public:
    MinigameFlowStarter(const IMainProgressionModel& mainProgression,
                        IMinigameMainProgressionModel& minigames, IFlowStack& flowStack,
                        IPlayMainProgressionMinigameFlowFactory& flowFactory,
                        IExternalLevelFlowStarterRegistry& registry)
        : mainProgression_(mainProgression),
          minigames_(minigames),
          flowStack_(flowStack),
          flowFactory_(flowFactory) {
        registry.Register(*this);
    }
    bool TryStartNextLevel() override;

private:
    const IMainProgressionModel& mainProgression_;
    IMinigameMainProgressionModel& minigames_;
    IFlowStack& flowStack_;
    IPlayMainProgressionMinigameFlowFactory& flowFactory_;
};

// Sends players home after a win if a minigame comes next. Otherwise the next level would start
// immediately, and they would miss the minigame.
class MinigameHomeRedirect {
public:
    MinigameHomeRedirect(ILevelSessionEvents& sessions, ILevelEndActionOverride& levelEndAction,
                         const IMainProgressionModel& mainProgression,
                         const IMinigameMainProgressionModel& minigames);

private:
    const Connection sessionEnded_;
};
