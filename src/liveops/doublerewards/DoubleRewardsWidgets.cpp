/*
 * Shows the double rewards marker and its countdown. The handler sets a widget's state once and
 * then follows the activation events: the marker appears at once and disappears after a delay. The
 * countdown text is polled on update and rewritten when the number of seconds has changed.
 */
#include "DoubleRewardsWidgets.h"

#include "foundation/fibers/fiber_helper.h"
#include "ui/languages/L.h"
#include "ui/languages/TimeFormattingUtility.h"

void DoubleRewardsWidget::SetActive(bool active) {
    // Without this, a pending hide from the previous period would switch off a widget that was
    // activated again within the 3 seconds.
    delayedDeactivateFiber_.Terminate();
    activePivot_->SetActive(active);
}

static Routine HideLater(Ref<Node> shown) {
    constexpr float seconds = 3;
    co_yield FiberHelper::WaitForRealtime(seconds);
    shown->SetActive(false);
}

void DoubleRewardsWidget::SetInactiveDelayed() {
    delayedDeactivateFiber_.Start(HideLater(activePivot_));
}

void DoubleRewardsWidgetHandler::InitializeComponent(DoubleRewardsWidget& widget) {
    auto& connections = connections_[&widget];
    // The callbacks hold a reference to the widget, so its connections must go before it does.
    connections.push_back(events_.Activated.Connect([&widget] { widget.SetActive(true); }));
    connections.push_back(events_.Deactivated.Connect([&widget] { widget.SetInactiveDelayed(); }));
    // The events report changes, so a period that's already running has to be asked for.
    widget.SetActive(doubleRewards_.IsActiveRightNow());
}

// ---------------------------------------------------------------- the countdown
void DoubleRewardsTimerWidget::InjectDependencies(const IExpirableTimerReader& expirableTimer) {
    expirableTimer_ = &expirableTimer;
    UpdateText();
}

void DoubleRewardsTimerWidget::OnUpdate() {
    if (expirableTimer_ && expirableTimer_->TimeLeftInSeconds() != secondsDisplayed_) UpdateText();
}

void DoubleRewardsTimerWidget::UpdateText() {
    secondsDisplayed_ = expirableTimer_->TimeLeftInSeconds();
    text_->Set(secondsDisplayed_ < 1
                   ? L::Get("Finished")
                   : TimeFormattingUtility::GetSignificantShorthandTime(secondsDisplayed_));
}
