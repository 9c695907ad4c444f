#include "FPSManagementSettingsGetter.h"

#include "diagnostics/tier/IDeviceTier.h"

FPSManagementSettings FPSManagementSettingsGetter::Settings() const {
    const auto config = configGetter_.Get();
    const TierType tier = deviceTier_.CurrentTier();
    return (tier == TierType::High  ? config->HighTierSettings
            : tier == TierType::Low ? config->LowTierSettings
                                    : config->NormalTierSettings)
        .WithUsableNumbers();
}
