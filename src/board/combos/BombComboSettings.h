// The blast of two bombs.
#pragma once
#include "board/definitions/GameBoardSettings.h"

struct BombComboSettings final : SettingsBlock {
    // Seconds. In EngineSettings.json, this must be as long as the animation "swell" in
    // content/Figures/bomb.json.
    float buildupTime = 0;
    float blastUnitPerSecond = 0;  // cells
    int blastSize = 4;             // cells to each side

    void Members(MemberList& m) override {
        m("buildupTime", buildupTime);
        m("blastUnitPerSecond", blastUnitPerSecond);
        m("blastSize", blastSize);
    }
};
