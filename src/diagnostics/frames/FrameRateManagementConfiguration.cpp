#include "FrameRateManagementConfiguration.h"

#include <algorithm>

void FPSManagementSettings::Members(MemberList& m) {
    m("EnableDynamicFrameRateAdjustment", EnableDynamicFrameRateAdjustment);
    m("DynamicTargetFrameRateDefaultDivisor", DynamicTargetFrameRateDefaultDivisor);
    m("DynamicTargetFrameRateMaxDivisor", DynamicTargetFrameRateMaxDivisor);
    m("DynamicFrameRateAssessmentDurationFrames", DynamicFrameRateAssessmentDurationFrames);
    m("EnableEnergySavingFrameRateAdjustment", EnableEnergySavingFrameRateAdjustment);
    m("EnergySavingModeDelaySeconds", EnergySavingModeDelaySeconds);
    m("EnergySavingRenderFrameInterval", EnergySavingRenderFrameInterval);
}

FPSManagementSettings FPSManagementSettings::WithUsableNumbers() const {
    constexpr FPSManagementSettings usual;
    FPSManagementSettings usable = *this;
    usable.DynamicTargetFrameRateMaxDivisor = std::max(DynamicTargetFrameRateMaxDivisor, 1);
    if (DynamicFrameRateAssessmentDurationFrames < 1)
        usable.DynamicFrameRateAssessmentDurationFrames =
            usual.DynamicFrameRateAssessmentDurationFrames;
    if (!(EnergySavingModeDelaySeconds > 0))
        usable.EnergySavingModeDelaySeconds = usual.EnergySavingModeDelaySeconds;
    if (EnergySavingRenderFrameInterval < 1)
        usable.EnergySavingRenderFrameInterval = usual.EnergySavingRenderFrameInterval;
    return usable;
}

void FrameRateManagementConfiguration::Members(MemberList& m) {
    m("HighTierSettings", HighTierSettings);
    m("NormalTierSettings", NormalTierSettings);
    m("LowTierSettings", LowTierSettings);
}
