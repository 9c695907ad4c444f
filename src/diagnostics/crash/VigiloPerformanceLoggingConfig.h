#pragma once
#include "foundation/records/members.h"

struct VigiloPerformanceLoggingConfig {
    bool Enabled = true;  // for the profiler's samples

    void Members(MemberList& m) {
        m("Enabled", Enabled, "Enable Performance Logging through Vigilo.");
    }
};
