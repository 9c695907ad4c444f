/*
 * Binds the profiler's settings to their keys, so a field can be renamed while its key stays.
 */
#include "LiveProfilerConfig.h"

void LiveProfilerConfig::Members(MemberList& m) {
    m("Enabled", FeatureEnabled);
    m("EnabledForEveryNthDevice", EnabledForEveryNthDevice);
    m("ReportANRErrors", ReportANRErrors);
    m("ANRThresholdSeconds", ANRThresholdSeconds);
    m("ProfileViews", ProfileViews);
}
