// Stands in until somebody measures the machine.
#pragma once
#include "IDeviceTier.h"

struct NoTier : IDeviceTier {
    const Tier& GetTier() const override { return tier; }
    void SetTierAndQuit(TierType) override {}
    void UseDefaultTierAndQuit() override {}
    Tier tier;
};
