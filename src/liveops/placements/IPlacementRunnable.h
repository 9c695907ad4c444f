// Pop-ups that run at the placements of the game. Each has a contract behind its name and decides
// for itself whether it has anything to show. Views are shown through what Run gets, which counts
// them. Who has two contracts runs by the one without break.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>

struct IPlacementViewMediator;
struct IPlacementViewPresenter;

struct IPlacementRunnable {
    virtual ~IPlacementRunnable() = default;
    virtual std::string ID() const = 0;
};

// It runs to its end, and never breaks off the run of those behind it.
struct IRunnableNoBreak : virtual IPlacementRunnable {
    virtual Routine Run(IPlacementViewPresenter& viewPresenter) = 0;
};

// It may lead the player away, and then those behind it don't run.
struct IRunnableCanBreak : virtual IPlacementRunnable {
    virtual Routine Run(IPlacementViewPresenter& viewPresenter,
                        EnumeratorResult<bool> wasFlowBroken) = 0;
};

// The same for those that need to say how a view is closed.
struct IPlacementRunnableNoBreak : virtual IPlacementRunnable {
    virtual Routine Run(IPlacementViewMediator& placementViewMediator) = 0;
};
struct IPlacementRunnableCanBreak : virtual IPlacementRunnable {
    virtual Routine Run(IPlacementViewMediator& placementViewMediator,
                        EnumeratorResult<bool> breakFlow) = 0;
};

struct IPlacementRunnableRegistry {
    virtual ~IPlacementRunnableRegistry() = default;
    // Refuses an id that is there already.
    virtual void Register(IPlacementRunnable& runnable) = 0;
    virtual IPlacementRunnable* Find(std::string_view id) const = 0;
};
