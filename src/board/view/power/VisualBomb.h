// A bomb that explodes: alone, or in a combo with another bomb, for which it swells first.
#pragma once
#include "board/view/board/BoardEffect.h"
#include "engine/motion/figure.h"
#include "engine/node/template_path.h"
#include "liveops/outreach/IHapticFeedback.h"

class VisualBomb : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

    Routine RunComboAnimation();  // may run longer than the bomb exists

private:
    void Explode();

    TemplatePath endEffect_, endEffectLarge_;
    Ref<Figure> skelda_;
    std::string fuseAnimationName_;  // always played, in addition to the others
    // Played until the large blast. If it's shorter than the buildupTime of BombCombo in
    // EngineSettings.json, the blast is visible before it hits anything.
    std::string comboAnimationName_;
    HapticFeedbackType feedback_ = HapticFeedbackType::Medium;
    Connection dying_;
};
