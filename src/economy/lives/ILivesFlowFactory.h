// The screen on which a player without lives waits, asks friends or pays.
#pragma once
#include "foundation/flows/flow.h"

struct ILivesFlow : IFlow {
    // The flow then ends by itself once there are lives.
    virtual void CloseViewAfterRefill() = 0;
};

struct ILivesFlowFactory {
    virtual ~ILivesFlowFactory() = default;
    virtual std::shared_ptr<ILivesFlow> Create() = 0;
};
