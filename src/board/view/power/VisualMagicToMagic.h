// A combo of two magic pieces. They whirl around each other above the darkened board, and each wave
// of hits is a blast over the whole board. The first wave begins after magicToMagicSetupDuration in
// EngineSettings.json, so the pieces' animations and the build-up effect must be as long as that.
#pragma once
#include "VisualCombo.h"
#include "board/combos/MagicToMagic.h"
#include "engine/node/template_path.h"
#include "ui/sounds/SoundEffectAsset.h"

class VisualMagicToMagic : public VisualCombo<MagicToMagic> {
public:
    void Members(MemberList& m) override;

private:
    void ShowCombo(MagicToMagic& combo, const ComboLogicInput&) override {
        Run(RunVisualCombo(&combo));
    }
    Routine RunVisualCombo(MagicToMagic* combo);

    TemplatePath buildUpEffect_, blastEffect_;
    SoundEffect blastSound_;
};
