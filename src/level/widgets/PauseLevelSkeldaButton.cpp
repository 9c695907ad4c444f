/*
 * Keeps the state of all switches as bits of one number, and picks the figure's skin by that
 * number after each change.
 */
#include "PauseLevelSkeldaButton.h"

#include "engine/motion/skelda_extensions.h"

void PauseLevelSkeldaButton::Members(MemberList& m) {
    m("skelda", skelda_);
    m("animateInAnimName", animateInAnimName_);
}

void PauseLevelSkeldaButton::ToggleButtonSet(int value, bool isOn) {
    // Setting bits instead of adding makes repeated calls harmless. From 5 (1 and 4 are on),
    // switching 2 on gives 7, and again 7. Switching 1 off then gives 6, so the skin is "6".
    currentStateValue_ = isOn ? currentStateValue_ | value : currentStateValue_ & ~value;
    skelda_->SetSkin(std::to_string(currentStateValue_));
}

void PauseLevelSkeldaButton::InvokeAnimation(const std::string& animName) const {
    SkeldaExtensions::PlayAnimation(*skelda_, 0, animName, Loop::No, ForceUpdate::No);
}

void SkeldaToggleButtonVisuals::Members(MemberList& m) {
    m("stateValue", stateValue_);
    m("skeldaButton", skeldaButton_);
}
