// Tells services outside of the house about a few milestones: coins spent, levels won.
#pragma once
#include "ExternalValue.h"

#include <string_view>

struct IExternalAnalyticsListener {
    virtual ~IExternalAnalyticsListener() = default;
    virtual void Track(std::string_view eventName, const ExternalValue& value) = 0;
};

struct IExternalAnalytics {
    virtual ~IExternalAnalytics() = default;
    // While modules are built. It must live as long as the program; twice counts once.
    virtual void RegisterListener(IExternalAnalyticsListener& listener) = 0;
    virtual void Track(std::string_view eventName, const ExternalValue& value = {}) = 0;
};
