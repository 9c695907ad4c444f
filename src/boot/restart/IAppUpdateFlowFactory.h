#pragma once
#include "foundation/flows/flow.h"

struct IAppUpdateFlowFactory {
    virtual ~IAppUpdateFlowFactory() = default;
    virtual std::shared_ptr<IFlow> CreateReminderFlow() = 0;
    // Never ends: this version of the program may not go on.
    virtual std::shared_ptr<IFlow> CreateForceUpdateFlow() = 0;
};
