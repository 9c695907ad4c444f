#include "DialogFrame.h"

#include "ui/toolkit/labels/UILabel.h"

void DialogFrame::Members(MemberList& m) {
    m("title", title_);
    m("closeButton", closeButton_);
}

void DialogFrame::Properties(PropertyList& p) {
    p("Title", given_.title, Mark::SourceText);
    p("HasCloseButton", given_.hasCloseButton, {}, true);
    p("TitleWordWrap", given_.titleWordWrap);
    p("CloseReceiver", given_.closeReceiver);
}

void DialogFrame::OnPropertiesSet() {
    SetTitle(given_.title);
    SetTitleWordWrap(given_.titleWordWrap);
    SetHasCloseButton(given_.hasCloseButton);
    SetCloseReceiver(given_.closeReceiver);
}

std::string DialogFrame::Title() const { return title_ ? title_->Text() : ""; }

void DialogFrame::SetTitle(std::string title) {
    if (title_) title_->SetText(std::move(title));
}

bool DialogFrame::HasCloseButton() const {
    return closeButton_ && closeButton_->Owner().ActiveSelf();
}

void DialogFrame::SetHasCloseButton(bool has) {
    if (closeButton_) closeButton_->Owner().SetActive(has);
}

bool DialogFrame::TitleWordWrap() const { return title_ && title_->MultiLine(); }

void DialogFrame::SetTitleWordWrap(bool wraps) {
    if (title_) title_->SetMultiLine(wraps);
}

MethodReference DialogFrame::CloseReceiver() const {
    return closeButton_ ? closeButton_->Receiver() : MethodReference();
}

void DialogFrame::SetCloseReceiver(const MethodReference& receiver) {
    if (closeButton_) closeButton_->SetReceiver(receiver);
}
