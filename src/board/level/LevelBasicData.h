// Moves, type and difficulty of a level.
#pragma once
#include "LevelFeatureData.h"

// Level files store these values as numbers, but the configuration, many templates and the code
// around the levels use their names, such as "VeryHard". If you rename one, rename it there too.
NAMED_ENUM(LevelDifficulty, Normal = 0, Hard = 30, VeryHard = 40)
// Unlike Bonus levels, TimedBonus levels without an open goal have no hints, shuffles or boosters.
//
// Levels of a new type only give points for the season if "SeasonPass2Client" in the configuration
// lists the type.
NAMED_ENUM(LevelType, Normal, TimedGoals, Bonus, TimedBonus, Challenge, Scrolling)

struct LevelBasicData final : LevelFeatureData {
    int moves = 100;
    LevelDifficulty difficulty = LevelDifficulty::Normal;
    LevelType type = LevelType::Normal;
    bool enableDiagonalGravity = true;

    void Members(MemberList& m) override {
        m("m", moves);
        m("d", difficulty);
        m("t", type);
        m("dg", enableDiagonalGravity);
    }
};
