// Settings for combos with magics. All times are in seconds.
#pragma once
#include "board/definitions/GameBoardSettings.h"

// Rockets and seekers that a magic has made go off one by one, with these delays in between. Bombs
// all go off together.
struct MagicComboSettings final : SettingsBlock {
    float defaultStaggerMagicHitDelay = 0;
    float slowerStaggerMagicHitDelay = 0;  // for seekers on boards with retractable blockers

    void Members(MemberList& m) override {
        m("defaultStaggerMagicHitDelay", defaultStaggerMagicHitDelay);
        m("slowerStaggerMagicHitDelay", slowerStaggerMagicHitDelay);
    }
};

// Two magics.
struct MagicToMagicComboSettings final : SettingsBlock {
    // Before the first wave. In EngineSettings.json, this must be as long as the animations
    // "combineAcross" and "combineUpright" in content/Figures/magic.json.
    float magicToMagicSetupDuration = 3;
    float magicToMagicAttackInterval = 0;             // after each ring of a wave
    float magicToMagicMultipleAttackInterval = 0.3f;  // between two waves
    float magicToMagicBlockSpawningDuration = 0.2f;   // after the last wave

    void Members(MemberList& m) override {
        m("magicToMagicSetupDuration", magicToMagicSetupDuration);
        m("magicToMagicAttackInterval", magicToMagicAttackInterval);
        m("magicToMagicMultipleAttackInterval", magicToMagicMultipleAttackInterval);
        m("magicToMagicBlockSpawningDuration", magicToMagicBlockSpawningDuration);
    }
};
