// The price of playing a level: a life.
#pragma once
#include "ILevelStep.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct ILevelSessionConsumer {
    virtual ~ILevelSessionConsumer() = default;
    virtual bool RequiresRefillBeforePlaying() const = 0;
    virtual Routine Refill(EnumeratorResult<bool> succeeded) = 0;
    virtual void Consume() = 0;
    virtual void ReturnConsumeItem() = 0;  // called after a win
};

struct ILevelSessionConsumerFactory : ILevelStepFactory<ILevelSessionConsumer> {};
struct ILevelSessionConsumerFactoryRegistry
    : ILevelStepFactoryRegistry<ILevelSessionConsumerFactory> {};
