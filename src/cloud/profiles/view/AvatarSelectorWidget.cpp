#include "AvatarSelectorWidget.h"

#include "foundation/records/members.h"

void AvatarSelectorWidget::Members(MemberList& m) {
    m("checkMark", checkMark_);
    m("userImageWidget", userImageWidget_);
}

void AvatarSelectorWidget::Actions(ActionList& a) {
    a("PressRegistered", [this] { Pressed.Raise(); });
}

void AvatarSelectorWidget::Select() {
    userImageWidget_->HideDefaultFrame();
    userImageWidget_->ShowSelectedFrame();
    isSelected_ = true;
}

void AvatarSelectorWidget::Deselect() {
    userImageWidget_->HideSelectedFrame();
    userImageWidget_->ShowDefaultFrame();
    isSelected_ = false;
}
