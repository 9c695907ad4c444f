// Moves, type and difficulty of a level.
#pragma once
#include "LevelFeatureData.h"

NAMED_ENUM(LevelDifficulty, Normal = 0, Hard = 30, VeryHard = 40)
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
