// The attempt of a simulated player: builds a real board, but ends as the script says. Changes the
// player's progress and streak at the same points as LevelAttemptFlow. If you add such a change
// there, add it here as well, otherwise Levels.Visit leaves it out.
#pragma once
#include "VisitScript.h"
#include "level/attempt/LevelAttemptCore.h"

struct ILevelAttemptProgressionWriter;
struct ILevelTransitionsController;
struct IWinStreakProgression;

struct ScriptedAttemptServices {
    LevelAttemptCoreServices& level;
    ILevelTransitionsController& transitions;
    ILevelAttemptProgressionWriter& progressionWriter;
    IWinStreakProgression& winStreakProgression;
};

class ScriptedAttempt : public LevelAttemptCore {
public:
    ScriptedAttempt(const ScriptedAttemptServices& services, VisitScript& script);

    std::optional<LevelPlayingContext> TryLoadingNextAvailableLevel(
        ILevelSessionDataWriter& data) override;
    Routine SetupAttempt(ILevelSessionDataWriter& dataWriter) override;
    Routine RunAnyAvailableTutorial() override;
    Routine RunPrePlayerInteraction(const PreAttemptData& preAttemptData) override;
    Routine RunAttemptUntilFinalResult(ILevelSessionEvents& events,
                                       ILevelSessionDataWriter& dataWriter,
                                       IContinueFlowFactory& continueFactory,
                                       EnumeratorResult<LevelSessionResult> result) override;
    Routine RunFailedLevel(IFailedLevelFlow& failedLevelFlow,
                           ILevelSessionDataWriter& dataWriter) override;
    Routine RunCompletedLevel(ICompletedLevelFlow& completedLevelFlow,
                              ILevelSessionDataWriter& dataWriter) override;
    Routine CleanUp() override;

private:
    Routine RunFailed(IFailedLevelFlow* failedLevelFlow, ILevelSessionDataWriter* dataWriter);

    const ScriptedAttemptServices services_;
    VisitScript& script_;
    VisitOutcome outcome_{};
};
