// Facts that the service may use to answer players differently: language, country, progress.
#pragma once
#include "foundation/records/json.h"

struct ITargetingParametersProvider {
    virtual ~ITargetingParametersProvider() = default;
    virtual Json GetAdditionalTargetingParameters() const = 0;
};

struct ITargetingParametersHandler {
    virtual ~ITargetingParametersHandler() = default;
    // The provider must live as long as the program.
    virtual void RegisterTargetingParametersProvider(
        const ITargetingParametersProvider& provider) = 0;
    virtual Json GetTargetingParameters() const = 0;  // throws if two providers use the same key
};
