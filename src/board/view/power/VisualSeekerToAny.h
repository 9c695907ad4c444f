// The seeker shows what it carries: the carried piece itself isn't seen until it goes off.
#pragma once
#include "VisualCombo.h"
#include "board/combos/SeekerToAny.h"

class VisualSeekerToAny : public VisualCombo<SeekerToAny> {
    void ShowCombo(SeekerToAny& combo, const ComboLogicInput& input) override;
};
