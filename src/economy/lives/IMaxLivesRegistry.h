// Lets features raise the maximum number of lives that regenerate. The largest one wins.
#pragma once
#include "foundation/events/event.h"

struct IMaxLivesProvider {
    virtual ~IMaxLivesProvider() = default;
    Event<> MaxLivesChanged;
    virtual int GetMaxLives() const = 0;  // 0 while it has no effect
};

struct IMaxLivesRegistry {
    virtual ~IMaxLivesRegistry() = default;
    // Register while modules are being built. Later providers also count, but their events are
    // ignored.
    virtual void RegisterMaxLivesProvider(IMaxLivesProvider& provider) = 0;
};
