// One figure that shows all switches of the pause view. Each switch has a value. The sum of the
// values of all switches that are on is the name of the figure's skin.
#pragma once
#include "engine/motion/figure.h"
#include "mainflow/settings/IToggleButtonVisuals.h"

class PauseLevelSkeldaButton : public Component {
public:
    void Members(MemberList& m) override;
    void ToggleButtonSet(int value, bool isOn);
    void InvokeAnimation(const std::string& animName) const;

private:
    Ref<Figure> skelda_;
    std::string animateInAnimName_;
    int currentStateValue_ = 0;
};

class SkeldaToggleButtonVisuals : public Component, public IToggleButtonVisuals {
public:
    void Members(MemberList& m) override;
    void SetState(bool isOn) override { skeldaButton_->ToggleButtonSet(stateValue_, isOn); }

private:
    int stateValue_ = 1;  // a power of two
    Ref<PauseLevelSkeldaButton> skeldaButton_;
};
