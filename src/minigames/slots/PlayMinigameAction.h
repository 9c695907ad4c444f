// A scene action that plays a level of a minigame. The scene goes on when the minigame is over.
#pragma once
#include "PlayMainProgressionMinigame.h"
#include "foundation/fibers/enumerator_result.h"
#include "story/actions/ActionLogic.h"

struct IMinigameMainProgressionModel;
struct IMinigamePreloader;
struct IMinigamesRegistry;

struct PlayMinigameActionData : ParallelActionData {
    std::string GameId, FallbackGameId;  // FallbackGameId is played if GameId isn't ready
    int LevelIndex = 0;
    bool ShowPauseButton = false;
    void Members(MemberList& m) override;
};

class PlayMinigameActionLogic final : public ActionLogic<PlayMinigameActionData> {
public:
    PlayMinigameActionLogic(IPlayMainProgressionMinigameFlowFactory& flowFactory,
                            const IMinigamesRegistry& registry, IMinigamePreloader& preloader,
                            ITransitionController& transitionController,
                            const IMinigameMainProgressionModel& slots)
        : flowFactory_(flowFactory),
          registry_(registry),
          preloader_(preloader),
          transitionController_(transitionController),
          slots_(slots) {}

    Routine Prepare(const PlayMinigameActionData& data, ActionRun& run) override;
    Routine Run(const PlayMinigameActionData& data, ActionRun& run) override;
    void Cleanup(const PlayMinigameActionData& data, ActionRun& run) override;
    bool IsUserSkippable() const override;  // only if minigames are turned off
    bool IsWaiting(const PlayMinigameActionData& data, ActionRun& run) override;

private:
    Routine GetValidMinigame(std::string gameId, int levelIndex,
                             EnumeratorResult<IMinigame*> found);

    IPlayMainProgressionMinigameFlowFactory& flowFactory_;
    const IMinigamesRegistry& registry_;
    IMinigamePreloader& preloader_;
    ITransitionController& transitionController_;
    const IMinigameMainProgressionModel& slots_;
};
