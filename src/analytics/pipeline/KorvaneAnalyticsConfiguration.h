// The "AnalyticsConfig" section of the configuration.
#pragma once
#include "foundation/records/members.h"

struct KorvaneAnalyticsConfiguration {
    int SendToStagingModulo = 0;  // one in this many devices also sends to staging; 0: none

    void Members(MemberList& m) { m("SendToStagingModulo", SendToStagingModulo); }
};
