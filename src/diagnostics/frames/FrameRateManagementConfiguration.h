// How far frame rates may fall, by what the machine can do. The downloaded configuration has it.
#pragma once
#include "foundation/records/members.h"

struct FPSManagementSettings {
    bool EnableDynamicFrameRateAdjustment = true;
    int DynamicTargetFrameRateDefaultDivisor = 1;
    int DynamicTargetFrameRateMaxDivisor = 3;  // 60 frames a second become 30, then 20
    int DynamicFrameRateAssessmentDurationFrames = 120;
    bool EnableEnergySavingFrameRateAdjustment = true;
    float EnergySavingModeDelaySeconds = 15;
    int EnergySavingRenderFrameInterval = 2;  // of so many frames one is drawn

    void Members(MemberList& m);
    FPSManagementSettings WithUsableNumbers() const;
};

struct FrameRateManagementConfiguration {
    FPSManagementSettings HighTierSettings, NormalTierSettings, LowTierSettings;

    void Members(MemberList& m);
};
