// Stands in until somebody measures the machine.
#pragma once
#include "IDeviceTier.h"

struct NoTier : IDeviceTier {
    TierType CurrentTier() const override { return TierType::None; }
};
