// Plays a batch of transaction effects, each after its delay.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct ITransactionEffectData;

struct TransactionEffectRunnerData {
    std::vector<std::shared_ptr<const ITransactionEffectData>> effects;
};

struct ITransactionEffectRunner {
    virtual ~ITransactionEffectRunner() = default;
    // Ends with the last animation. If it is stopped earlier, it removes all effects.
    virtual Routine Run(TransactionEffectRunnerData runnerData) = 0;
};

struct ITransactionEffectRunnerFactory {
    virtual ~ITransactionEffectRunnerFactory() = default;
    virtual std::unique_ptr<ITransactionEffectRunner> CreateRunner() = 0;  // one for each batch
};
