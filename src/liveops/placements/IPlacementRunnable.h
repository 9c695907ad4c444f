// Pop-ups, which run at certain moments of the game (placements). Each implements one of the
// interfaces below, and decides by itself whether it has anything to show. Show its views through
// the object that Run gets, so that they are counted.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>

struct IPlacementViewMediator;
struct IPlacementViewPresenter;

struct IPlacementRunnable {
    virtual ~IPlacementRunnable() = default;
    // The pop-up only runs where the configuration lists this id, under "Placements".
    virtual std::string ID() const = 0;
};

// Can't cancel the pop-ups after it.
struct IRunnableNoBreak : virtual IPlacementRunnable {
    virtual Routine Run(IPlacementViewPresenter& viewPresenter) = 0;
};

// May lead the player away from the main screen. It then sets wasFlowBroken to true, so that the
// pop-ups after it don't run.
struct IRunnableCanBreak : virtual IPlacementRunnable {
    virtual Routine Run(IPlacementViewPresenter& viewPresenter,
                        EnumeratorResult<bool> wasFlowBroken) = 0;
};

// The same two interfaces, for pop-ups that also show views of the older toolkit.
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
