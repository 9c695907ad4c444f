// Opens the shop, where players get coins.
#pragma once
#include "foundation/flows/flow.h"

struct IShopViewFlowFactory {
    virtual ~IShopViewFlowFactory() = default;
    virtual std::shared_ptr<IFlow> CreateFlow(int coinsNeeded) = 0;  // 0: no particular number
};
