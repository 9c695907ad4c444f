#pragma once
#include "foundation/flows/flow.h"

struct IMainFlowFactory {
    virtual ~IMainFlowFactory() = default;
    virtual std::shared_ptr<IFlow> CreateMainFlow() = 0;
};
