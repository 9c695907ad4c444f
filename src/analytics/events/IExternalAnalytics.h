// Reports a few milestones to outside services: coins spent, levels won.
#pragma once
#include "ExternalValue.h"

#include <string_view>

struct IExternalAnalyticsListener {
    virtual ~IExternalAnalyticsListener() = default;
    virtual void Track(std::string_view eventName, const ExternalValue& value) = 0;
};

struct IExternalAnalytics {
    virtual ~IExternalAnalytics() = default;
    // Call this while modules are being built. The listener must live as long as the program.
    // Registering it twice has no effect.
    virtual void RegisterListener(IExternalAnalyticsListener& listener) = 0;
    virtual void Track(std::string_view eventName, const ExternalValue& value = {}) = 0;
};
