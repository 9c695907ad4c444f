// Two magics: one swells above the darkened board, and each wave is a blast over all of it.
#pragma once
#include "VisualCombo.h"
#include "board/combos/MagicToMagic.h"

class VisualMagicToMagic : public VisualCombo<MagicToMagic> {
public:
    void Members(MemberList& m) override;

private:
    void ShowCombo(MagicToMagic& combo, const ComboLogicInput& input) override;

    std::string buildUpEffect_, blastEffect_;
    Curve buildUpSize_;  // over seconds
    float spin_ = 0;     // degrees per second
};
