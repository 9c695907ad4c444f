// The screen on which players wait for lives, ask their team for them, or buy them.
#pragma once
#include "foundation/flows/flow.h"

struct ILivesFlow : IFlow {
    // Makes the flow end by itself after a refill or after free lives.
    virtual void CloseViewAfterRefill() = 0;
};

struct ILivesFlowFactory {
    virtual ~ILivesFlowFactory() = default;
    virtual std::shared_ptr<ILivesFlow> Create() = 0;
};
