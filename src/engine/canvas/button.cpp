#include "button.h"

#include "engine/draw/picture.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "image.h"

// ---------------------------------------------------------------- button
void Button::Members(MemberList& m) {
    m("click", click,
      "Operation to call on this node, or on the nearest node above it that has it");
    m("pressed", pressedPicture_);
    m("unusable", unusablePicture_);
    m("sink", pressedOffset_, "How far the content moves down while it is pressed");
    m("usable", usable_);
    m("once", ignoresDoubleClicks_,
      "Ignores the second press of a double click, even if the first hit another element");
}

int Button::HandledActions() const {
    return PointerAction::Down | PointerAction::Up | PointerAction::Click | PointerAction::Exit |
           PointerAction::Enter;
}

void Button::OnPointer(const PointerEvent& event) {
    if (!usable_) return;
    switch (event.action) {
        case PointerAction::Down: return Show(true);
        case PointerAction::Enter: return Show(event.pressed && event.pressed->IsBelow(Owner()));
        case PointerAction::Click:
            Show(false);
            if (!ignoresDoubleClicks_ || !event.again) Press();
            return;
        default: return Show(false);
    }
}

void Button::Press() {
    if (!usable_) return;
    Clicked.Raise();
    click.Run(Owner());
}

void Button::SetUsable(bool usable) {
    if (usable == usable_) return;
    Show(false);
    usable_ = usable;
    Image* const image = Owner().Find<Image>();
    if (!image || !unusablePicture_) return;
    if (!usable) picture_ = image->picture;
    image->picture = usable ? picture_ : unusablePicture_;
}

void Button::Show(bool pressed) {
    if (pressed == pressed_) return;
    pressed_ = pressed;
    if (Image* const image = Owner().Find<Image>(); image && pressedPicture_) {
        if (pressed) picture_ = image->picture;
        image->picture = pressed ? pressedPicture_ : picture_;
    }
    for (Node* const child : Owner().Children())
        child->position.y += pressed ? -pressedOffset_ : pressedOffset_;
}

// ---------------------------------------------------------------- toggle
void Toggle::Members(MemberList& m) {
    m("on", on_);
    m("shownOn", onNode_);
    m("shownOff", offNode_);
    m("changed", changed_,
      "Operation to call on this node, or on the nearest node above it that has it");
}

void Toggle::OnPointer(const PointerEvent& event) {
    if (!event.again) Set(!on_);
}

void Toggle::Set(bool on) {
    if (on == on_) return;
    on_ = on;
    Show();
    Changed.Raise(on);
    changed_.Run(Owner());
}

void Toggle::Show() {
    if (onNode_) onNode_->SetActive(on_);
    if (offNode_) offNode_->SetActive(!on_);
}
