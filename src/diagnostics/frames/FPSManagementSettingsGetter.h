#pragma once
#include "FrameRateManagementConfiguration.h"
#include "boot/configuration/IConfigGetter.h"

struct IDeviceTier;

class FPSManagementSettingsGetter {
public:
    FPSManagementSettingsGetter(const IConfigGetter<FrameRateManagementConfiguration>& configGetter,
                                const IDeviceTier& deviceTier)
        : configGetter_(configGetter), deviceTier_(deviceTier) {}

    FPSManagementSettings Settings() const;  // the current settings for this machine

private:
    const IConfigGetter<FrameRateManagementConfiguration>& configGetter_;
    const IDeviceTier& deviceTier_;
};
