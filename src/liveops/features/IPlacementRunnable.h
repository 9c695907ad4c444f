// Pop-ups that run at the placements of the game.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

struct IPlacementRunnable {
    virtual ~IPlacementRunnable() = default;
    virtual std::string ID() const = 0;
};

// It runs to its end, and never breaks off the run of those behind it.
struct IPlacementRunnableNoBreak : IPlacementRunnable {
    virtual Routine Run() = 0;
};

struct IPlacementRunnableRegistry {
    virtual ~IPlacementRunnableRegistry() = default;
    // Refuses an id that is there already.
    virtual void Register(IPlacementRunnable& runnable) = 0;
    virtual IPlacementRunnable* Find(std::string_view id) const = 0;
};
