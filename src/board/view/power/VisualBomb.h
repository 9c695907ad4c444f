// A bomb that goes off: alone, or after it has swollen together with another one.
#pragma once
#include "board/view/board/BoardEffect.h"
#include "engine/motion/figure.h"
#include "engine/node/template_path.h"
#include "liveops/outreach/IHapticFeedback.h"

class VisualBomb : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

    Routine RunComboAnimation();  // may outlive the bomb

private:
    void Explode();

    TemplatePath endEffect_, endEffectLarge_;
    Ref<Figure> skelda_;
    std::string fuseAnimationName_;   // beside all others, from the beginning
    std::string comboAnimationName_;  // up to the large blast
    HapticFeedbackType feedback_ = HapticFeedbackType::Medium;
    Connection dying_;
};
