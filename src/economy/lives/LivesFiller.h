#pragma once
#include "ILivesFiller.h"

class MaxLives;

class LivesFiller : public ILivesFiller {
public:
    LivesFiller(const MaxLives& maxLives, IInventoryService& inventory)
        : maxLives_(maxLives), inventory_(inventory) {}

    void FillAllLives(AnalyticsTag analyticsTag) override;

private:
    const MaxLives& maxLives_;
    IInventoryService& inventory_;
};
