// Settings for boards without a possible move.
#pragma once
#include "board/definitions/GameBoardSettings.h"
#include "foundation/values/curve.h"

struct ShuffleSettings final : SettingsBlock {
    std::vector<std::string> fallbackPiecePool;  // as a last resort, one of these is placed
    Curve shuffleMoveCurve = Curve::Linear(0, 0, 1, 1);
    float shuffleMoveSpeed = 5;  // a glide takes 1 / speed seconds; 0: pieces arrive at once

    void Members(MemberList& m) override {
        m("fallbackPiecePool", fallbackPiecePool);
        m("shuffleMoveCurve", shuffleMoveCurve);
        m("shuffleMoveSpeed", shuffleMoveSpeed);
    }
};
