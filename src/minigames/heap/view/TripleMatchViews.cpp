#include "TripleMatchViews.h"

#include "TripleMatchAttempt.h"
#include "TripleMatchScene.h"
#include "engine/canvas/image.h"
#include "engine/canvas/pointer.h"
#include "engine/canvas/text.h"
#include "engine/input/input.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/records/marks.h"
#include "minigames/frame/IMinigame.h"
#include "ui/languages/L.h"

#include <cmath>

namespace heap {
// ---------------------------------------------------------------- goals
void GoalSlot::Members(MemberList& m) {
    m("count", count_);
    m("icon", icon_);
    m("checkMark", checkMark_);
    m("checkMarkScaleCurve", checkMarkScaleCurve_);
}

void GoalSlot::Init(const Goal& goal, IconGenerator& icons) {
    goal_ = &goal;
    count_->Set(std::to_string(goal.CountRemaining));
    icon_->texture = icons.GenerateIcon(goal.PieceId);
    count_->Owner().SetActive(true);
    checkMark_->SetActive(false);
}

void GoalSlot::OnUpdate() {
    if (!goal_) return;
    if (goal_->CountRemaining > 0 || complete_)
        count_->Set(std::to_string(goal_->CountRemaining));
    else {
        complete_ = true;
        count_->Owner().SetActive(false);
        checkMark_->SetActive(true);
        completeAnimFiber_.Start(
            FiberAnimation::Animate(0, checkMarkScaleCurve_, [mark = checkMark_](float scale) {
                if (mark) mark->scale = Vector3{1, 1, 1} * scale;
            }));
    }
    completeAnimFiber_.Step();
}

void GoalsPanel::Members(MemberList& m) {
    m("goalSlot", goalSlot_);
    m("goalsLayout", goalsLayout_);
}

void GoalsPanel::Init(const GoalsTracker& goalsTracker, IconGenerator& icons) {
    for (const Goal& goal : goalsTracker.IterateGoals()) {
        Node& slot = *goalSlot_.Copy(*goalsLayout_);
        slot.name = goal.PieceId;
        slot.Find<GoalSlot>()->Init(goal, icons);
    }
}

// ---------------------------------------------------------------- a nearly full shelf
void LowOnSpaceWidget::Show(bool show) {
    if (std::exchange(shown_, show) != show) animationFiber_.Start(Animate(show));
}

Routine LowOnSpaceWidget::Animate(bool show) {
    const Vector3 from = Owner().scale, to{show ? 1.0f : 0.0f, 1, 1};
    const float seconds = Length(to - from) / speed_;
    if (seconds > 0)
        co_yield FiberAnimation::Animate(
            seconds, [this, from, to](float t) { Owner().scale = LerpNoClamp(from, to, t); });
}

// ---------------------------------------------------------------- in front of the heap
void TripleMatchGameView::Members(MemberList& m) {
    MinigameGameView::Members(m);
    m("goalsPanel", goalsPanel_);
    m("timeLimit", timeLimit_);
    m("infiniteTimeIcon", infiniteTimeIcon_);
    m("pauseOverlay", pauseOverlay_);
    m("pauseButton", pauseButton_);
    m("lowOnSpaceWidget", lowOnSpaceWidget_);
    m("words", words_, "Placed where there is nothing to tap");
    m("heap", heap_, "Behind all buttons; receives touches on the heap");
}

void TripleMatchGameView::Actions(ActionList& a) {
    MinigameGameView::Actions(a);
    a("PauseClicked", [this] { PauseClicked(); });
}

void TripleMatchGameView::Initialize(IMinigameAttempt& attempt,
                                     const PlayLevelData& playLevelData) {
    MinigameGameView::Initialize(attempt, playLevelData);
    played_ = &dynamic_cast<TripleMatchAttempt&>(attempt);
    TripleMatchGameBoard& board = played_->Board();
    goalsPanel_->Init(board.Goals(), played_->Scene()->Icons());
    pauseOverlay_->SetActive(board.Paused);
    infiniteTimeIcon_->SetActive(board.InfiniteTime());
    timeLimit_->Owner().SetActive(!board.InfiniteTime());
    connections_.push_back(board.Collection().IsLowOnSpaceChanged.Connect(
        [this](bool isLow) { lowOnSpaceWidget_->Show(isLow); }));
    auto& trigger = heap_->Add<PointerTrigger>();
    trigger.handledActions = PointerAction::Down | PointerAction::Drag | PointerAction::Up;
    connections_.push_back(trigger.Triggered.Connect([this](const PointerEvent& event) {
        played_->Touch(event.position);
        if (event.action == PointerAction::Up) played_->Release(input[PointerButton::Left].lost);
    }));
}

void TripleMatchGameView::OnUpdate() {
    ShowTime();
    if (!played_ || !played_->Scene()) return;
    const Rect& place = played_->Scene()->TextArea();
    words_->GetRectangle().Write({.anchorLow = {0.5f, 0.5f},
                                  .anchorHigh = {0.5f, 0.5f},
                                  .position = place.Middle(),
                                  .difference = place.Size()});
}

void TripleMatchGameView::DisableInput() {
    MinigameGameView::DisableInput();
    connections_.clear();
    lowOnSpaceWidget_->Show(false);
}

// There is nothing to choose from while the column is still falling over.
bool TripleMatchGameView::AwaitsAnswer() const {
    return MinigameGameView::AwaitsAnswer() && played_ && played_->HasCollapsed();
}

// 61 seconds are "01:01", and 60 are "60".
std::string TripleMatchGameView::TimeText(float seconds) {
    const int whole = int(std::ceil(seconds));
    const auto two = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    return whole > 60 ? two(whole / 60) + ":" + two(whole % 60) : two(whole);
}

void TripleMatchGameView::ShowTime() {
    if (!played_ || played_->Board().InfiniteTime()) return;
    const float left = played_->Board().TimeLeft();
    if (const int whole = int(std::ceil(left)); std::exchange(lastTimerUpdate_, whole) != whole)
        timeLimit_->Set(TimeText(left));
}

// Hides the button below the overlay, so that it doesn't react to the back key.
void TripleMatchGameView::PauseClicked() {
    TripleMatchGameBoard& board = played_->Board();
    board.Paused = !board.Paused;
    pauseOverlay_->SetActive(board.Paused && board.GetState() == GameState::Playing);
    pauseButton_->SetActive(!board.Paused);
}

// ---------------------------------------------------------------- after a lost level
void TripleMatchLevelRetryView::Members(MemberList& m) {
    m("title", title_);
    m("outOfTimeText", outOfTimeText_, Mark::SourceText);
    m("outOfSpaceTest", outOfSpaceText_, Mark::SourceText);
}

void TripleMatchLevelRetryView::Initialize(const IMinigameAttempt& attempt) {
    const auto& played = dynamic_cast<const TripleMatchAttempt&>(attempt);
    const bool isLate = played.Board().GetState() == GameState::OutOfTime;
    title_->Set(L::Get(isLate ? outOfTimeText_ : outOfSpaceText_));
}
}  // namespace heap
