// Blocks input while a routine runs.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

namespace tournaments {
struct IInputBlocker {
    virtual ~IInputBlocker() = default;
    Event<bool> BlockingStateChanged;
    virtual Routine BlockWhileRunning(Routine routine) = 0;
};

struct InputBlocker : IInputBlocker {
    Routine BlockWhileRunning(Routine routine) override;
};
}  // namespace tournaments
