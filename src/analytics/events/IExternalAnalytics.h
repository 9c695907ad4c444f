// Tells services outside of the house about a few milestones: coins spent, levels won.
#pragma once
#include "ParameterValue.h"

#include <string_view>

struct IExternalAnalytics {
    virtual ~IExternalAnalytics() = default;
    virtual void Track(std::string_view eventName, const ParameterValue& value = {}) = 0;
};
