#include "TeamListWidget.h"

#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/time/clock.h"

namespace teams {
void TeamListWidget::Members(MemberList& m) {
    m("list", list_);
    m("loading", loading_);
    m("empty", empty_);
    m("secondsToBottom", secondsToBottom_, "While it follows rows that are still growing");
}

void TeamListWidget::OnFirstRun() {
    began_ = list_->DragBegan.Connect([this] { StartedMoving.Raise(); });
    ended_ = list_->DragEnded.Connect([this] { StoppedMoving.Raise(); });
}

void TeamListWidget::OnUpdate() {
    if (left_ <= 0) return;
    left_ -= frameClock.step;
    list_->SetPlace({0, 0});
}

void TeamListWidget::ShowLoadingGraphics() const {
    loading_->SetActive(true);
    empty_->Owner().SetActive(false);
}

void TeamListWidget::HideLoadingGraphics(const std::string& whyEmpty) const {
    loading_->SetActive(false);
    empty_->Set(whyEmpty);
    empty_->Owner().SetActive(!whyEmpty.empty());
}

bool TeamListWidget::IsMoving() const {
    constexpr float still = 1;  // units a second
    return Length(list_->Velocity()) > still;
}

bool TeamListWidget::IsAtBottom() const {
    constexpr float near = 0.01f;
    return left_ > 0 || list_->Place().y <= near;
}

void TeamListWidget::JumpToBottom() {
    if (left_ > 0) return;
    left_ = secondsToBottom_;
    list_->SetPlace({0, 0});
}
}  // namespace teams
