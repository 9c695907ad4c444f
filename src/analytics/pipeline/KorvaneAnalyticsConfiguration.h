// The section "AnalyticsConfig".
#pragma once
#include "foundation/records/members.h"

struct KorvaneAnalyticsConfiguration {
    int SendToStagingModulo = 0;  // one device in so many sends to staging, too; none if it is 0

    void Members(MemberList& m) { m("SendToStagingModulo", SendToStagingModulo); }
};
