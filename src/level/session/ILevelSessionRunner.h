// Plays one session: one visit to one level.
#pragma once
#include "LevelSessionResult.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct ILevelSessionRunner {
    virtual ~ILevelSessionRunner() = default;
    // Once. The board and all that watched it are gone when it has ended.
    virtual Routine Run(EnumeratorResult<LevelSessionResultData> endResult) = 0;
};

struct ILevelSessionRunnerFactory {
    virtual ~ILevelSessionRunnerFactory() = default;
    virtual std::unique_ptr<ILevelSessionRunner> Create() = 0;  // with an id of its own
};
