// A setting that can be switched on and off. Toggle buttons find it by its id.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct IToggleDataProvider {
    virtual ~IToggleDataProvider() = default;
    Event<> IsActiveChanged;  // raised after each change, so that buttons show it

    virtual bool IsActive() const = 0;
    virtual void SetActive(bool active) = 0;
};

struct IToggleDataProviderRegistry {
    virtual ~IToggleDataProviderRegistry() = default;
    // The caller still owns the provider. Throws if the provider's class has no id, or an id that
    // is taken.
    virtual void AddDataProvider(IToggleDataProvider& dataProvider) = 0;
    virtual IToggleDataProvider* TryGetDataProvider(const std::string& id) const = 0;  // or null
};
