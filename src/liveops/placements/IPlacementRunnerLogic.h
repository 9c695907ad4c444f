// Runs the pop-ups that implement certain interfaces, and gives them what they need to show views.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IPlacementRunnable;
struct IPlacementViewCounter;

struct IPlacementRunnerLogic {
    virtual ~IPlacementRunnerLogic() = default;
    virtual bool CanHandleRunnableAsNonBreakingOnly(IPlacementRunnable& runnable) const = 0;
    virtual bool CanHandleRunnableAsAny(IPlacementRunnable& runnable) const = 0;
    // Only call these two if the matching function above returns true.
    virtual Routine RunAsNonBreakable(IPlacementRunnable& runnable,
                                      IPlacementViewCounter& viewCounter) = 0;
    virtual Routine RunAsAny(IPlacementRunnable& runnable, IPlacementViewCounter& viewCounter,
                             EnumeratorResult<bool> wasFlowBroken) = 0;
};

struct IPlacementRunnerLogicRegistry {
    virtual ~IPlacementRunnerLogicRegistry() = default;
    // If several can handle a pop-up, the one registered first runs it. Registering the same one
    // twice has no effect.
    virtual void Registry(IPlacementRunnerLogic& runnerLogic) = 0;
};
