// What the service may go by when it answers players differently: language, country, progress.
#pragma once
#include "foundation/records/json.h"

struct ITargetingParametersProvider {
    virtual ~ITargetingParametersProvider() = default;
    virtual Json GetAdditionalTargetingParameters() const = 0;
};

struct ITargetingParametersHandler {
    virtual ~ITargetingParametersHandler() = default;
    // It must live as long as the program.
    virtual void RegisterTargetingParametersProvider(
        const ITargetingParametersProvider& provider) = 0;
    virtual Json GetTargetingParameters() const = 0;  // an error if two providers use one key
};
