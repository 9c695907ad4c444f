// When a seeker takes a power piece along, the seeker itself shows what it carries. So the carried
// piece is hidden.
#pragma once
#include "VisualCombo.h"
#include "board/combos/SeekerToAny.h"

class VisualSeekerToAny : public VisualCombo<SeekerToAny> {
    void ShowCombo(SeekerToAny& combo, const ComboLogicInput& input) override;
};
