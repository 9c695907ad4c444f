// Which machines are measured, and how. Part of the downloaded configuration.
#pragma once
#include "foundation/records/members.h"

struct LiveProfilerConfig {
    bool FeatureEnabled = true;
    int EnabledForEveryNthDevice = 10;  // 0 for none
    bool ReportANRErrors = true;
    float ANRThresholdSeconds = 5;  // a longer frame counts as stalled
    bool ProfileViews = false;

    void Members(MemberList& m);
};
