// Runs after a win: grants the rewards, shows them, and stores what follows the level.
#pragma once
#include "ILevelStep.h"
#include "LevelPlayingContext.h"
#include "foundation/fibers/routine.h"

struct ILevelAttemptViewController;
struct ILevelSessionDataWriter;

struct ICompletedLevelFlow {
    virtual ~ICompletedLevelFlow() = default;
    // Called first: grants the rewards at once, before any view is shown.
    virtual void GiveRewards(const LevelPlayingContext& context) = 0;
    virtual Routine Run(LevelPlayingContext context, ILevelSessionDataWriter& dataWriter,
                        ILevelAttemptViewController& levelAttemptViewController) = 0;
};

struct ILevelCompletedFlowFactory : ILevelStepFactory<ICompletedLevelFlow> {};
struct ILevelCompletedFlowFactoryRegistry : ILevelStepFactoryRegistry<ILevelCompletedFlowFactory> {
};
