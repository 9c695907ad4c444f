/*
 * Shows a question with up to two buttons and reports the answer through OnResultChanged. Setup
 * fills in the texts and arranges the buttons, and the press actions raise the matching result.
 * PressLastButton goes through a visible button where it can, so the answer takes the same path as
 * a click.
 */
#include "BasicDialogView.h"

#include "engine/canvas/button.h"
#include "engine/canvas/text.h"
#include "engine/node/rectangle.h"

void BasicDialogView::Members(MemberList& m) {
    m("title", titleLabel_);
    m("message", messageLabel_);
    m("first", firstButton_);
    m("firstLabel", firstButtonLabel_);
    m("second", secondButton_);
    m("secondLabel", secondButtonLabel_);
}

void BasicDialogView::Actions(ActionList& a) {
    a("FirstButtonPressRegistered",
      [this] { OnResultChanged.Raise(BasicDialogResult::FirstButtonClicked); });
    a("SecondButtonPressRegistered",
      [this] { OnResultChanged.Raise(BasicDialogResult::SecondButtonClicked); });
    a("PressLastButton", [this] { PressLastButton(); });
}

// Centres a button that normally is next to another one.
static void MoveToTheMiddle(Node& button) {
    Placement placement = button.GetRectangle().GetPlacement();
    // Keeps the width relative to the parent: anchors at 0.1 and 0.5 give a share of 0.4, and so
    // new anchors at 0.3 and 0.7.
    const float share = placement.anchorHigh.x - placement.anchorLow.x;
    placement.anchorLow.x = (1 - share) / 2;
    placement.anchorHigh.x = (1 + share) / 2;
    placement.pivot.x = 0.5f;
    placement.position.x = 0;
    button.GetRectangle().Write(placement);
}

void BasicDialogView::Setup(const std::string& header, const std::string& message,
                            const std::string& firstButtonOption,
                            const std::string& secondButtonOption) {
    titleLabel_->Set(header);
    messageLabel_->Set(message);
    firstButtonLabel_->Set(firstButtonOption);
    secondButtonLabel_->Set(secondButtonOption);
    firstButton_->SetActive(!firstButtonOption.empty());
    secondButton_->SetActive(!secondButtonOption.empty());
    // A moved button isn't put back by a later call, so Setup is for a view that is set up once.
    if (secondButtonOption.empty()) MoveToTheMiddle(*firstButton_);
    if (firstButtonOption.empty()) MoveToTheMiddle(*secondButton_);
}

void BasicDialogView::PressLastButton() const {
    // Tries the second button first. With a single answer the hidden button is inactive, and the
    // other one is pressed.
    for (const Ref<Node>& button : {secondButton_, firstButton_})
        if (button->Active()) return button->Find<Button>()->Press();
    OnResultChanged.Raise(BasicDialogResult::Undefined);  // no buttons: it just closes
}
