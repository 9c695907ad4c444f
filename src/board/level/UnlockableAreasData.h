// The parts of a board that stay closed until their own goal is reached.
#pragma once
#include "LevelGoals.h"
#include "board/model/Coord.h"

struct UnlockableAreaData {
    // In cells, inclusive. Unlike those of a LevelRegion, the default values contain no cell.
    int top = 1, bottom = 0, left = 1, right = 0;
    LevelGoal unlockGoal;

    bool Contains(Coord at) const {
        return left <= at.x && at.x <= right && bottom <= at.y && at.y <= top;
    }

    void Members(MemberList& m) {
        m("t", top);
        m("b", bottom);
        m("l", left);
        m("r", right);
        m("g", unlockGoal);
    }
};

struct UnlockableAreasData final : LevelFeatureData {
    std::vector<UnlockableAreaData> areas;

    void Members(MemberList& m) override { m("rs", areas); }
};
