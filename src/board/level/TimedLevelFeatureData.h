// The time limit of a timed level.
#pragma once
#include "LevelFeatureData.h"

struct TimedLevelFeatureData final : LevelFeatureData {
    int timeLimit = 30;  // seconds

    void Members(MemberList& m) override { m("tl", timeLimit); }
};
