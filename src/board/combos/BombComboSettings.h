// The blast of two bombs.
#pragma once
#include "board/definitions/GameBoardSettings.h"

struct BombComboSettings final : SettingsBlock {
    float buildupTime = 0;         // seconds
    float blastUnitPerSecond = 0;  // cells
    int blastSize = 4;             // cells to each side

    void Members(MemberList& m) override {
        m("buildupTime", buildupTime);
        m("blastUnitPerSecond", blastUnitPerSecond);
        m("blastSize", blastSize);
    }
};
