#pragma once
#include "foundation/flows/flow.h"

struct ILoadingProgressTrackerRegistry;

struct IBootFlowFactory {
    virtual ~IBootFlowFactory() = default;
    // Shows the progress until loading is complete.
    virtual std::shared_ptr<IFlow> CreateBootFlow(std::function<bool()> isLoadingComplete,
                                                  ILoadingProgressTrackerRegistry& progress) = 0;
};
