// A bomb that goes off: alone, or after it has swollen together with another one.
#pragma once
#include "board/view/board/BoardEffect.h"

class VisualBomb : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

    Routine RunComboAnimation();  // may outlive the bomb

private:
    void Explode();

    std::string endEffect_, endEffectLarge_;
    Curve comboSize_;  // over seconds, up to the large blast
    Ref<Node> look_;
    Connection dying_;
};
