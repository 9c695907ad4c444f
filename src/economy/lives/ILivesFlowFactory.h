// The screen on which a player without lives waits, asks friends or pays.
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
