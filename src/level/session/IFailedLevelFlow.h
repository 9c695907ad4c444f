// Follows a lost attempt, and writes down what comes next: see LevelEndActionResult.
#pragma once
#include "ILevelStep.h"
#include "foundation/fibers/routine.h"

struct ILevelAttemptViewController;
struct ILevelSessionDataWriter;

struct IFailedLevelFlow {
    virtual ~IFailedLevelFlow() = default;
    virtual Routine Run(ILevelSessionDataWriter& dataWriter,
                        ILevelAttemptViewController& levelAttemptViewController) = 0;
};

struct IFailedLevelFlowFactory : ILevelStepFactory<IFailedLevelFlow> {};
struct IFailedLevelFlowFactoryRegistry : ILevelStepFactoryRegistry<IFailedLevelFlowFactory> {};
