// A scripted opening: where the player may touch the board in each of the first moves.
#pragma once
#include "LevelFeatureData.h"
#include "board/model/Coord.h"

#include <vector>

struct UnboxingMoveData {
    std::vector<Coord> inputMask;  // empty: everywhere

    void Members(MemberList& m) { m("inp", inputMask); }
};

struct UnboxingFeatureData final : LevelFeatureData {
    std::vector<UnboxingMoveData> unboxingMoves;

    void Members(MemberList& m) override { m("um", unboxingMoves); }
};
