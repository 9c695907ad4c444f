// Shows the view in which the player picks boosters, before a life is taken.
#pragma once
#include "ILevelStep.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

class PreAttemptData;
struct ILevelSessionDataWriter;

struct ILevelFlowPreAttempt {
    virtual ~ILevelFlowPreAttempt() = default;
    virtual Routine Run(PreAttemptData& preAttemptData, ILevelSessionDataWriter& sessionData,
                        EnumeratorResult<bool> wasAbandoned) = 0;
};

struct ILevelFlowPreAttemptFactory : ILevelStepFactory<ILevelFlowPreAttempt> {};
struct ILevelFlowPreAttemptFactoryRegistry
    : ILevelStepFactoryRegistry<ILevelFlowPreAttemptFactory> {};
