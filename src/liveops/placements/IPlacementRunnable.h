// Pop-ups, which run at certain moments of the game (placements). Each implements one of the
// interfaces below, and decides by itself whether it has anything to show. It shows its views
// through the object that Run gets, which counts them. If a class implements two of the interfaces,
// the one without break is used.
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

// Never keeps the pop-ups after it from running.
struct IRunnableNoBreak : virtual IPlacementRunnable {
    virtual Routine Run(IPlacementViewPresenter& viewPresenter) = 0;
};

// May lead the player away from the main screen. Then the pop-ups after it don't run.
struct IRunnableCanBreak : virtual IPlacementRunnable {
    virtual Routine Run(IPlacementViewPresenter& viewPresenter,
                        EnumeratorResult<bool> wasFlowBroken) = 0;
};

// The same two, for pop-ups that also show views of the older toolkit.
struct IPlacementRunnableNoBreak : virtual IPlacementRunnable {
    virtual Routine Run(IPlacementViewMediator& placementViewMediator) = 0;
};
struct IPlacementRunnableCanBreak : virtual IPlacementRunnable {
    virtual Routine Run(IPlacementViewMediator& placementViewMediator,
                        EnumeratorResult<bool> breakFlow) = 0;
};

struct IPlacementRunnableRegistry {
    virtual ~IPlacementRunnableRegistry() = default;
    // Throws if the id exists already.
    virtual void Register(IPlacementRunnable& runnable) = 0;
    virtual IPlacementRunnable* Find(std::string_view id) const = 0;
};
