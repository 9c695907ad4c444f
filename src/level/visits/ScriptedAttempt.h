// The attempt of a player who isn't there: a real board is built, and its end is known.
#pragma once
#include "VisitScript.h"
#include "level/session/ILevelAttemptFlow.h"

class LevelMetrics;
class LevelPlayState;
struct IBoosterModel;
struct IDynamicDifficultyAdjustmentFacade;
struct IGameboardAccess;
struct IGameboardFacade;
struct IInventoryService;
struct ILevelAttemptProgressionWriter;
struct ILevelAttemptsEvents;
struct ILevelInfo;
struct ILevelInfoFetcher;
struct ILevelTransitionsController;
struct IMovesAdjustment;
struct IWinStreakProgression;

struct ScriptedAttemptServices {
    ILevelInfoFetcher& levelInfoFetcher;
    IGameboardAccess& gameboardAccess;
    IMovesAdjustment& movesAdjustment;
    IInventoryService& inventory;
    IBoosterModel& boosters;
    ILevelAttemptsEvents& attemptsEvents;
    ILevelTransitionsController& transitions;
    ILevelAttemptProgressionWriter& progressionWriter;
    IWinStreakProgression& winStreakProgression;
    IDynamicDifficultyAdjustmentFacade& difficulty;
};

class ScriptedAttempt : public ILevelAttemptFlow {
public:
    ScriptedAttempt(const ScriptedAttemptServices& services, VisitScript& script);
    ~ScriptedAttempt() override;

    std::optional<LevelPlayingContext> TryLoadingNextAvailableLevel(
        ILevelSessionDataWriter& data) override;
    void Initialize(ILevelSessionDataWriter& data) override;
    Routine SetupAttempt(ILevelSessionDataWriter& dataWriter) override;
    Routine RunAnyAvailableTutorial() override;
    Routine RunPrePlayerInteraction(const PreAttemptData& preAttemptData) override;
    Routine RunAttemptUntilFinalResult(ILevelSessionEvents& events,
                                       ILevelSessionDataWriter& dataWriter,
                                       IContinueFlowFactory& continueFactory,
                                       EnumeratorResult<LevelSessionResult> result) override;
    bool CompletedLevel() const override;
    Routine RunFailedLevel(IFailedLevelFlow& failedLevelFlow,
                           ILevelSessionDataWriter& dataWriter) override;
    Routine RunCompletedLevel(ICompletedLevelFlow& completedLevelFlow,
                              ILevelSessionDataWriter& dataWriter) override;
    Routine CleanUp() override;

private:
    std::unique_ptr<IGameboardFacade> CreateGameBoard() const;
    Routine RunFailed(IFailedLevelFlow* failedLevelFlow, ILevelSessionDataWriter* dataWriter);

    const ScriptedAttemptServices s_;
    VisitScript& script_;
    VisitOutcome outcome_{};
    std::shared_ptr<ILevelInfo> levelInfo_;
    std::unique_ptr<IGameboardFacade> gameboard_;
    std::shared_ptr<LevelPlayState> playState_;
    std::shared_ptr<LevelMetrics> metrics_;
};
