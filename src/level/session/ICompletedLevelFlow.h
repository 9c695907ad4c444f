// Follows a won attempt: pays, shows what was paid, and writes down what comes next.
#pragma once
#include "ILevelStep.h"
#include "LevelPlayingContext.h"
#include "foundation/fibers/routine.h"

struct ILevelAttemptViewController;
struct ILevelSessionDataWriter;

struct ICompletedLevelFlow {
    virtual ~ICompletedLevelFlow() = default;
    virtual void GiveRewards(const LevelPlayingContext& context) = 0;  // at once, before all views
    virtual Routine Run(LevelPlayingContext context, ILevelSessionDataWriter& dataWriter,
                        ILevelAttemptViewController& levelAttemptViewController) = 0;
};

struct ILevelCompletedFlowFactory : ILevelStepFactory<ICompletedLevelFlow> {};
struct ILevelCompletedFlowFactoryRegistry : ILevelStepFactoryRegistry<ILevelCompletedFlowFactory> {
};
