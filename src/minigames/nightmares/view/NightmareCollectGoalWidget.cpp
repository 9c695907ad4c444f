#include "NightmareCollectGoalWidget.h"

#include "board/goals/LevelAttemptData.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/node/rectangle.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

void NightmareCollectGoalWidget::Members(MemberList& m) {
    VisualCollectGoalWidget::Members(m);
    m("movesLabel", movesLabel_);
    m("collectedText", collectedText_);
    m("toCollectText", toCollectText_);
    m("filledClockTimer", filledClockTimer_);
    m("progressBar", progressBar_);
    m("direction", direction_);
    m("progressAnimationSpeed", progressAnimationSpeed_);
}

// ---------------------------------------------------------------- moves or time
void NightmareCollectGoalWidget::InjectLevelAttempt(ILevelAttempt& attempt) {
    VisualCollectGoalWidget::InjectLevelAttempt(attempt);
    movesReader_ = attempt.Get<LevelAttemptMovesReader>();
    timer_ = attempt.Get<LevelAttemptTimer>();
    movesLabel_->Owner().SetActive(movesReader_);
}

std::string NightmareCollectGoalWidget::ClockText(float secondsLeft) {
    const int seconds = std::max(int(std::ceil(secondsLeft)), 0);
    const auto twoDigits = [](int number) {
        return (number < 10 ? "0" : "") + std::to_string(number);
    };
    return twoDigits(seconds / 60) + ":" + twoDigits(seconds % 60);
}

void NightmareCollectGoalWidget::ShowTime(const LevelAttemptTimer& timer) const {
    timerLabel_->Set(ClockText(timer.TimeLeft()));
    if (filledClockTimer_ && timer.fullDuration > 0)
        filledClockTimer_->amount = std::max(timer.TimeLeft() / timer.fullDuration, 0.0f);
}

void NightmareCollectGoalWidget::ShowMovesOrTime() const {
    if (movesReader_)
        movesLabel_->Set(std::to_string(movesReader_->CurrentMoves()));
    else if (timer_)
        ShowTime(*timer_);
}

void NightmareCollectGoalWidget::OnEndOfFrame() {
    ShowMovesOrTime();
    const int left = AmountToCollect();
    if (std::exchange(left_, left) == left) return;
    ShowCollected();
    if (toCollect_ > 0)
        animationFiber_.Start(AnimateBar(std::min(float(left_) / float(toCollect_), 1.0f)));
}

// ---------------------------------------------------------------- what was collected
void NightmareCollectGoalWidget::SetupGoals(
    const std::vector<std::pair<IGoalData*, VisualGoalPiece*>>& goals) {
    VisualCollectGoalWidget::SetupGoals(goals);
    left_ = toCollect_ = AmountToCollect();
    ShowCollected();
    Hide(toCollect_ > 0 ? 1 : 0);
}

void NightmareCollectGoalWidget::ShowCollected() const {
    const int collected = std::clamp(toCollect_ - left_, 0, toCollect_);
    if (toCollectText_) toCollectText_->Set(std::to_string(toCollect_));
    collectedText_->Set(toCollectText_ ? std::to_string(collected)
                                       : Format("{0}/{1}", collected, toCollect_));
}

// ---------------------------------------------------------------- the bar
void NightmareCollectGoalWidget::Hide(float share) {
    hidden_ = share;
    const Vector2 size = progressBar_->Owner().GetRectangle().Size();
    if (direction_ == BarDirection::Upwards)
        progressBar_->margins.top = size.y * share;
    else
        progressBar_->margins.right = size.x * share;
}

Routine NightmareCollectGoalWidget::AnimateBar(float target) {
    const float from = hidden_;
    const float duration = progressAnimationSpeed_(std::abs(target - from));
    for (float time = 0; time < duration; co_yield NextStep) {
        time += frameClock.step;
        Hide(from + (target - from) * std::min(time / duration, 1.0f));
    }
}
