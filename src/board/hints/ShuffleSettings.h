// How boards without a move are helped.
#pragma once
#include "board/definitions/GameBoardSettings.h"
#include "foundation/values/curve.h"

struct ShuffleSettings final : SettingsBlock {
    std::vector<std::string> fallbackPiecePool;  // the last resort: one of them gives a move
    Curve shuffleMoveCurve = Curve::Linear(0, 0, 1, 1);
    float shuffleMoveSpeed = 5;  // glides per second; at 0 pieces arrive at once

    void Members(MemberList& m) override {
        m("fallbackPiecePool", fallbackPiecePool);
        m("shuffleMoveCurve", shuffleMoveCurve);
        m("shuffleMoveSpeed", shuffleMoveSpeed);
    }
};
