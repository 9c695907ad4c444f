// The step that has the board: it loads the level, lets it be played, and takes it away.
#pragma once
#include "ILevelStep.h"
#include "LevelPlayingContext.h"
#include "LevelSessionResult.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <optional>

class PreAttemptData;
struct ICompletedLevelFlow;
struct IContinueFlowFactory;
struct IFailedLevelFlow;
struct ILevelSessionDataWriter;
struct ILevelSessionEvents;

// Called in this order. What it made is gone when it is destroyed, also before CleanUp.
struct ILevelAttemptFlow {
    virtual ~ILevelAttemptFlow() = default;

    // Adds the board and the level to the data. None when there is no level to play.
    virtual std::optional<LevelPlayingContext> TryLoadingNextAvailableLevel(
        ILevelSessionDataWriter& data) = 0;
    virtual void Initialize(ILevelSessionDataWriter& data) = 0;  // adds the rest

    virtual Routine SetupAttempt(ILevelSessionDataWriter& dataWriter) = 0;
    virtual Routine RunAnyAvailableTutorial() = 0;
    virtual Routine RunPrePlayerInteraction(const PreAttemptData& preAttemptData) = 0;
    // Won, Failed or Abandoned. It offers continues, and raises the event of each one taken.
    virtual Routine RunAttemptUntilFinalResult(ILevelSessionEvents& events,
                                               ILevelSessionDataWriter& dataWriter,
                                               IContinueFlowFactory& continueFactory,
                                               EnumeratorResult<LevelSessionResult> result) = 0;
    virtual bool CompletedLevel() const = 0;

    virtual Routine RunFailedLevel(IFailedLevelFlow& failedLevelFlow,
                                   ILevelSessionDataWriter& dataWriter) = 0;
    virtual Routine RunCompletedLevel(ICompletedLevelFlow& completedLevelFlow,
                                      ILevelSessionDataWriter& dataWriter) = 0;
    virtual Routine CleanUp() = 0;
};

// Chosen before the level is known, for three times "any". Without one that is an error.
struct ILevelAttemptFlowFactory : ILevelStepFactory<ILevelAttemptFlow> {};
struct ILevelAttemptFlowFactoryRegistry : ILevelStepFactoryRegistry<ILevelAttemptFlowFactory> {};
