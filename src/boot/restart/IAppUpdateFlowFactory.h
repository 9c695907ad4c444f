#pragma once
#include "foundation/flows/flow.h"

struct IAppUpdateFlowFactory {
    virtual ~IAppUpdateFlowFactory() = default;
    virtual std::shared_ptr<IFlow> CreateReminderFlow() = 0;
    // Never ends, because this version of the game must not be played any more.
    virtual std::shared_ptr<IFlow> CreateForceUpdateFlow() = 0;
};
