/*
 * Controls a scroll view whose bottom is at y = 0. JumpToBottom starts a countdown during which
 * OnUpdate keeps returning the list to the bottom, since rows that grow would otherwise push it
 * away.
 */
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
    scrolled_ = list_->Moved.Connect([this](Vector2) { Scrolled.Raise(); });
}

void TeamListWidget::OnUpdate() {
    if (secondsLeft_ <= 0) return;
    // The step that ends the countdown still sets the position. With 0.3 seconds and frames of
    // 0.2, the list is held for two updates: 0.3, 0.1, -0.1.
    secondsLeft_ -= frameClock.step;
    list_->SetScrollPosition({0, 0});
}

void TeamListWidget::ShowLoadingGraphics() const {
    loading_->SetActive(true);
    empty_->Owner().SetActive(false);
}

// An empty reason, the default, hides the text as well, which suits a list that has rows.
void TeamListWidget::HideLoadingGraphics(const std::string& whyEmpty) const {
    loading_->SetActive(false);
    empty_->Set(whyEmpty);
    empty_->Owner().SetActive(!whyEmpty.empty());
}

Routine TeamListWidget::WaitForRelease() {
    while (input.IsAnythingHeld()) co_yield NextStep;
}

bool TeamListWidget::IsAtBottom() const {
    constexpr float near = 0.01f;
    const bool hidesNothing = !list_->CanMoveAlong({0, 1});
    // Counts as at the bottom during the countdown, even if growing rows have just moved the list.
    return secondsLeft_ > 0 || hidesNothing || list_->ScrollPosition().y <= near;
}

void TeamListWidget::JumpToBottom() {
    // Calls during the countdown don't extend it, so frequent ones can't restart the hold before
    // it runs out.
    if (secondsLeft_ > 0) return;
    secondsLeft_ = secondsToBottom_;
    list_->SetScrollPosition({0, 0});
}
}  // namespace teams
