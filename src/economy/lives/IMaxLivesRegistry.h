// Lets features raise the number up to which lives come back. The largest one wins.
#pragma once
#include "foundation/events/event.h"

struct IMaxLivesProvider {
    virtual ~IMaxLivesProvider() = default;
    Event<> MaxLivesChanged;
    virtual int GetMaxLives() const = 0;  // 0 while it has no effect
};

struct IMaxLivesRegistry {
    virtual ~IMaxLivesRegistry() = default;
    // Register while modules are being built. Later providers count too, but their event is
    // ignored.
    virtual void RegisterMaxLivesProvider(IMaxLivesProvider& provider) = 0;
};
