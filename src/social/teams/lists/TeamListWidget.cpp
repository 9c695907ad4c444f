#include "TeamListWidget.h"

#include "engine/canvas/text.h"
#include "engine/input/input.h"
#include "engine/node/node.h"
#include "foundation/time/clock.h"

namespace teams {
void TeamListWidget::Members(MemberList& m) {
    m("list", list_);
    m("loading", loading_);
    m("empty", empty_);
    m("secondsToBottom", secondsToBottom_,
      "How long it stays at the bottom while rows are still growing");
}

void TeamListWidget::OnFirstRun() {
    moved_ = list_->Moved.Connect([this](Vector2) { Moved.Raise(); });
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

Routine TeamListWidget::WaitForRelease() {
    while (input.AnythingHeld()) co_yield NextStep;
}

bool TeamListWidget::IsAtBottom() const {
    constexpr float near = 0.01f;
    const bool hidesNothing = !list_->MovesAlong({0, 1});
    return left_ > 0 || hidesNothing || list_->Place().y <= near;
}

void TeamListWidget::JumpToBottom() {
    if (left_ > 0) return;
    left_ = secondsToBottom_;
    list_->SetPlace({0, 0});
}
}  // namespace teams
