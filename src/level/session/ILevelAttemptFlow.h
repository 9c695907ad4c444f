// The step that owns the board: it loads the level, runs the attempt, and clears everything away.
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

// The functions are called in this order. Everything that the flow creates is destroyed with it,
// even if CleanUp wasn't called.
struct ILevelAttemptFlow {
    virtual ~ILevelAttemptFlow() = default;

    // Adds the board and the level to the data. Empty if there is no level to play, or it can't be
    // loaded.
    virtual std::optional<LevelPlayingContext> TryLoadingNextAvailableLevel(
        ILevelSessionDataWriter& data) = 0;
    virtual void Initialize(ILevelSessionDataWriter& data) = 0;  // adds everything else

    virtual Routine SetupAttempt(ILevelSessionDataWriter& dataWriter) = 0;
    virtual Routine RunAnyAvailableTutorial() = 0;
    virtual Routine RunPrePlayerInteraction(const PreAttemptData& preAttemptData) = 0;
    // The result is Won, Failed or Abandoned. Offers to continue, and raises an event for each
    // offer that the player accepts.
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

// The factory is chosen before the level is known, so its context is "any.any.any". A session
// without a factory is an error.
struct ILevelAttemptFlowFactory : ILevelStepFactory<ILevelAttemptFlow> {};
struct ILevelAttemptFlowFactoryRegistry : ILevelStepFactoryRegistry<ILevelAttemptFlowFactory> {};
