// Features may raise the number of lives up to which they come back. The largest one counts.
#pragma once
#include "foundation/events/event.h"

struct IMaxLivesProvider {
    virtual ~IMaxLivesProvider() = default;
    Event<> MaxLivesChanged;
    virtual int GetMaxLives() const = 0;  // 0 while it has no say
};

struct IMaxLivesRegistry {
    virtual ~IMaxLivesRegistry() = default;
    // While modules are built: who comes later is counted, but not listened to.
    virtual void RegisterMaxLivesProvider(IMaxLivesProvider& provider) = 0;
};
