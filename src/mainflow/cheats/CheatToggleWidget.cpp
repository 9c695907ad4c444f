/*
 * Keeps an on or off state and shows it with check marks and one of two pivots. A click flips the
 * state and raises Toggled, while Setup changes it silently.
 */
#include "CheatToggleWidget.h"

void CheatToggleWidget::Members(MemberList& m) {
    m("checkmarks", checkmarks_);
    m("interactiveState", interactiveState_);
    m("interactivePivot", interactivePivot_);
    m("nonInteractivePivot", nonInteractivePivot_);
}

void CheatToggleWidget::Actions(ActionList& a) {
    a("Click", [this] { Click(); });
}

void CheatToggleWidget::Setup(bool isEnabled) {
    isToggleEnabled_ = isEnabled;
    UpdateState();
}

void CheatToggleWidget::Click() {
    // Comes before the event, so listeners find the switch already in its new state.
    Setup(!isToggleEnabled_);
    Toggled.Raise(isToggleEnabled_);
}

void CheatToggleWidget::UpdateState() {
    for (const Ref<Node>& mark : checkmarks_)
        if (mark) mark->SetActive(isToggleEnabled_);
    using enum InteractiveState;
    // With InteractiveWhenDisabled, a switch that is off can be clicked. The click turns it on,
    // the comparison fails, and the other pivot is shown. NeverInteractive matches neither case.
    ShowAs(interactiveState_ == AlwaysInteractive ||
           interactiveState_ ==
               (isToggleEnabled_ ? InteractiveWhenEnabled : InteractiveWhenDisabled));
}

void CheatToggleWidget::ShowAs(bool interactive) {
    if (interactivePivot_) interactivePivot_->SetActive(interactive);
    if (nonInteractivePivot_) nonInteractivePivot_->SetActive(!interactive);
}
