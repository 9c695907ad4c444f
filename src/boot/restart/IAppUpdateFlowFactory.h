#pragma once
#include "foundation/flows/flow.h"

struct IAppUpdateFlowFactory {
    virtual ~IAppUpdateFlowFactory() = default;
    // Never ends: this version of the program may not go on.
    virtual std::shared_ptr<IFlow> CreateForceUpdateFlow() = 0;
};
