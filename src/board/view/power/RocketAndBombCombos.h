// Combos of rockets and bombs.
#pragma once
#include "VisualCombo.h"
#include "board/combos/BombToBomb.h"
#include "board/combos/BombToRocket.h"
#include "board/combos/RocketToRocket.h"
#include "engine/node/template_path.h"
#include "ui/sounds/SoundEffectAsset.h"

class VisualBombToBomb : public VisualCombo<BombToBomb> {
public:
    void Members(MemberList& m) override { m("comboSound", comboSound_); }

private:
    void ShowCombo(BombToBomb& combo, const ComboLogicInput& input) override;
    Routine VisualLogic(Routine swelling);

    SoundEffect comboSound_;  // for the blast
};

// Shows one flash, and a flying head for each head of the combo.
template <class T> class VisualRocketCombo : public VisualCombo<T> {
public:
    void Members(MemberList& m) override;

private:
    void ShowCombo(T& combo, const ComboLogicInput& input) override {
        this->Run(VisualLogic(combo.State(), input.origin));
    }
    Routine VisualLogic(std::shared_ptr<ActiveRocketState> state, Coord at);

    TemplatePath head_, launchEffect_;
    SoundEffect comboSound_;
};

using VisualBombToRocket = VisualRocketCombo<BombToRocket>;
using VisualRocketToRocket = VisualRocketCombo<RocketToRocket>;
