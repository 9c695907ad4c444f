#pragma once
#include "economy/items/IInventoryService.h"

struct ILivesFiller {
    virtual ~ILivesFiller() = default;
    virtual void FillAllLives(AnalyticsTag analyticsTag) = 0;  // never takes any away
};
