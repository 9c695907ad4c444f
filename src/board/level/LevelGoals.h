// What the player has to do in a level.
#pragma once
#include "LevelFeatureData.h"
#include "board/model/MatchColors.h"

#include <vector>

struct LevelGoal {
    std::string pieceId;
    int pieceGoal = 0;
    bool isClearAllGoal = false;
    bool isCollectItemGoal = false;
    MatchColors colors = MatchColors::None;

    void Members(MemberList& m) {
        m("id", pieceId);
        m("pg", pieceGoal);
        m("ca", isClearAllGoal);
        m("ci", isCollectItemGoal);
        m("c", colors);
    }
};

struct LevelGoals final : LevelFeatureData {
    std::vector<LevelGoal> goals;
    int oldMaxMoves = 100;     // older documents keep the moves here
    int oldUnboxingMoves = 0;  // read by nobody

    void Members(MemberList& m) override {
        m("gl", goals);
        m("mm", oldMaxMoves);
        m("ub", oldUnboxingMoves);
    }
};
