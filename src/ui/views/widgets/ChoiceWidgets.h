// Small widgets for choices: a button that can be greyed out, and a value between two arrows.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"

class Text;

// Keeps the look from its template until it's enabled or disabled for the first time.
class GrayableButton : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    bool IsButtonEnabled() const { return enabledPivot_->ActiveSelf(); }
    void EnableButton() { SetEnabledState(true); }
    void DisableButton() { SetEnabledState(false); }

    void SetAllLabelsText(const std::string& text) const;
    void SetEnabledText(std::string text) const;
    void SetDisabledText(std::string text) const;

    Event<> ButtonPressed;  // only raised while the button is enabled

private:
    void SetEnabledState(bool enabled);

    Ref<Node> enabledPivot_, disabledPivot_;
    Ref<Text> enabledText_, disabledText_;
    bool buttonIsEnabled_ = true;
};

// The code that uses this widget keeps the value and sets the label.
class ArrowSelectionWidget : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void SetLabel(std::string text) const;

    Event<> LeftArrowButtonPressed, RightArrowButtonPressed;

private:
    Ref<Text> label_;
};
