// Runs the pop-ups of one family: it knows their contracts, and through what they show their views.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IPlacementRunnable;
struct IPlacementViewCounter;

struct IPlacementRunnerLogic {
    virtual ~IPlacementRunnerLogic() = default;
    virtual bool CanHandleRunnableAsNonBreakingOnly(IPlacementRunnable& runnable) const = 0;
    virtual bool CanHandleRunnableAsAny(IPlacementRunnable& runnable) const = 0;
    // Only for those that it can handle in this way.
    virtual Routine RunAsNonBreakable(IPlacementRunnable& runnable,
                                      IPlacementViewCounter& viewCounter) = 0;
    virtual Routine RunAsAny(IPlacementRunnable& runnable, IPlacementViewCounter& viewCounter,
                             EnumeratorResult<bool> wasFlowBroken) = 0;
};

struct IPlacementRunnerLogicRegistry {
    virtual ~IPlacementRunnerLogicRegistry() = default;
    // They are asked in this order. Nobody is there twice.
    virtual void Registry(IPlacementRunnerLogic& runnerLogic) = 0;
};
