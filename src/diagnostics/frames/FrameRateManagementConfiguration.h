// How far the frame rate may drop on each tier. Part of the downloaded configuration.
#pragma once
#include "foundation/records/members.h"

struct FPSManagementSettings {
    bool EnableDynamicFrameRateAdjustment = true;
    int DynamicTargetFrameRateDefaultDivisor = 1;
    int DynamicTargetFrameRateMaxDivisor = 3;  // 60 frames a second become 30, then 20
    int DynamicFrameRateAssessmentDurationFrames = 120;
    bool EnableEnergySavingFrameRateAdjustment = true;
    float EnergySavingModeDelaySeconds = 15;
    int EnergySavingRenderFrameInterval = 2;  // one frame in this many is drawn

    void Members(MemberList& m);
    FPSManagementSettings WithUsableNumbers() const;
};

struct FrameRateManagementConfiguration {
    FPSManagementSettings HighTierSettings, NormalTierSettings, LowTierSettings;

    void Members(MemberList& m);
};
