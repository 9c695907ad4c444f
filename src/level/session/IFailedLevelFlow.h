// Runs after an attempt is lost, and stores what follows the level in LevelEndActionResult.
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
