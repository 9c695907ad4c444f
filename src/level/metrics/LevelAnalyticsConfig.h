// Configuration section "LevelAnalyticsConfig": how often a recording is sent when a level is lost.
#pragma once
#include "foundation/records/members.h"

struct LevelAnalyticsConfig {
    bool LevelFailReplaysEnabled = true;
    float LevelFailReplayFrequencyPercent = 0.25f;  // from 0 to 1
    int MaxReplaysPerLevelPerSession = 3;           // of one level, in one run of the program

    void Members(MemberList& m);
};
