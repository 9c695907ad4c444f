// What a switch of the settings shows and changes. Toggle buttons find it by its id.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct IToggleDataProvider {
    virtual ~IToggleDataProvider() = default;
    Event<> IsActiveChanged;  // raised after the change: only then does a button show it

    virtual bool IsActive() const = 0;
    virtual void SetActive(bool active) = 0;
};

struct IToggleDataProviderRegistry {
    virtual ~IToggleDataProviderRegistry() = default;
    // The caller keeps it. A class that has no id, or one that is taken, is an error.
    virtual void AddDataProvider(IToggleDataProvider& dataProvider) = 0;
    virtual IToggleDataProvider* TryGetDataProvider(const std::string& id) const = 0;  // or null
};
