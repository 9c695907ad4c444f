/*
 * Binds the two choice widgets to the nodes and named actions of their templates. Presses come in
 * through the actions and go out as events, while texts and looks go from the setters to the
 * nodes.
 */
#include "ChoiceWidgets.h"

#include "engine/canvas/text.h"

void GrayableButton::Members(MemberList& m) {
    m("enabledLook", enabledPivot_);
    m("disabledLook", disabledPivot_);
    m("enabledText", enabledText_);
    m("disabledText", disabledText_);
}

void GrayableButton::Actions(ActionList& a) {
    a("ButtonPressRegistered", [this] {
        // The action can still arrive while the button is greyed out, so the press is dropped
        // here.
        if (buttonIsEnabled_) ButtonPressed.Raise();
    });
}

// Switches one look on and the other off, so they never show together after this.
void GrayableButton::SetEnabledState(bool enabled) {
    buttonIsEnabled_ = enabled;
    enabledPivot_->SetActive(enabled);
    disabledPivot_->SetActive(!enabled);
}

void GrayableButton::SetAllLabelsText(const std::string& text) const {
    // Both texts are set, so the label stays the same when the look changes.
    SetEnabledText(text);
    SetDisabledText(text);
}

void GrayableButton::SetEnabledText(std::string text) const { enabledText_->Set(std::move(text)); }
void GrayableButton::SetDisabledText(std::string text) const {
    disabledText_->Set(std::move(text));
}

void ArrowSelectionWidget::Members(MemberList& m) { m("label", label_); }

void ArrowSelectionWidget::Actions(ActionList& a) {
    a("LeftArrowButtonPressRegistered", [this] { LeftArrowButtonPressed.Raise(); });
    a("RightArrowButtonPressRegistered", [this] { RightArrowButtonPressed.Raise(); });
}

void ArrowSelectionWidget::SetLabel(std::string text) const { label_->Set(std::move(text)); }
