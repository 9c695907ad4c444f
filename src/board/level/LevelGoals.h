// What the player has to do in a level.
#pragma once
#include "LevelFeatureData.h"
#include "board/model/ColorableState.h"

#include <vector>

struct LevelGoal {
    std::string pieceId;
    int pieceGoal = 0;
    bool isClearAllGoal = false;
    bool isCollectItemGoal = false;
    MatchColors colors = MatchColors::None;

    // The goal's colours as a T, such as the ColorableState of its pieces. Null if T has no
    // colours.
    template <class T> std::unique_ptr<T> GetState() const {
        using Colours = std::conditional_t<std::is_same_v<T, HitByColourState>, HitByColourState,
                                           ColorableState>;
        if constexpr (std::is_base_of_v<T, Colours>) {
            auto state = std::make_unique<Colours>();
            state->SetColors(colors);
            return state;
        }
        return nullptr;
    }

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
    int oldMaxMoves = 100;     // older level files keep the moves here
    int oldUnboxingMoves = 0;  // unused

    void Members(MemberList& m) override {
        m("gl", goals);
        m("mm", oldMaxMoves);
        m("ub", oldUnboxingMoves);
    }
};
