// Runs one session: one visit to one level.
#pragma once
#include "LevelSessionResult.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct ILevelSessionRunner {
    virtual ~ILevelSessionRunner() = default;
    // Call this only once. When it ends, the board and everything that used it are destroyed.
    virtual Routine Run(EnumeratorResult<LevelSessionResultData> endResult) = 0;
};

struct ILevelSessionRunnerFactory {
    virtual ~ILevelSessionRunnerFactory() = default;
    virtual std::unique_ptr<ILevelSessionRunner> Create() = 0;  // the session gets a new id
};
