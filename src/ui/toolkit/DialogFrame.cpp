/*
 * Passes the title, its wrapping and the state of the close button on to the nodes of the frame.
 * Properties only deals with the members, so OnPropertiesSet and the setters call Show afterwards
 * to bring the nodes up to date.
 */
#include "DialogFrame.h"

#include "BezierCurves.h"
#include "engine/assets/instantiator.h"
#include "engine/canvas/text.h"

void DialogFrame::Members(MemberList& m) {
    m("titleText", titleText_);
    m("closeButton", closeButton_);
}

// Without a receiver the call goes on upwards, as if the frame weren't there.
void DialogFrame::Actions(ActionList& a) {
    // The call starts at the parent, because this node would answer "Close" itself. Without a
    // receiver and a parent, nothing happens.
    a("Close", [this] {
        if (closeReceiver_.receiver)
            closeReceiver_.Invoke();
        else if (Node* const parent = Owner().Parent())
            parent->CallUpwards("Close", Unanswered::Logged);
    });
}

void DialogFrame::Properties(PropertyList& p) {
    p("Title", title_, Mark::SourceText);
    p("HasCloseButton", hasCloseButton_, {}, true);
    p("TitleWordWrap", titleWordWrap_);
    p("CloseReceiver", closeReceiver_);
}

void DialogFrame::SetTitle(std::string title) {
    title_ = std::move(title);
    Show();
}

void DialogFrame::SetHasCloseButton(bool has) {
    hasCloseButton_ = has;
    Show();
}

void DialogFrame::Show() {
    if (titleText_) {
        TextStyle style = titleText_->Style();
        style.wrap = titleWordWrap_;
        titleText_->SetStyle(style);
        titleText_->Set(title_);
    }
    if (closeButton_) closeButton_->SetActive(hasCloseButton_);
}
