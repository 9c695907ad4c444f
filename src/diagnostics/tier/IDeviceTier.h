// How much the machine can do.
#pragma once

enum class TierType { None, Low, Normal, High };

struct IDeviceTier {
    virtual ~IDeviceTier() = default;
    virtual TierType CurrentTier() const = 0;
};
