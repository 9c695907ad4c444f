#include "TripleMatchTutorial.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/text.h"
#include "engine/motion/movers.h"
#include "foundation/records/marks.h"
#include "foundation/time/clock.h"
#include "ui/languages/L.h"

#include <algorithm>
#include <utility>

namespace heap {
// ---------------------------------------------------------------- messages
void TutorialMessageBox::Members(MemberList& m) {
    m("text", text);
    m("overlayRoot", overlayRoot);
}

void TutorialMessage::Members(MemberList& m) {
    MinigameTutorialOverlay::Members(m);
    m("leftBox", leftBox_);
    m("rightBox", rightBox_);
    m("text", text_, Mark::SourceText);
    m("mode", mode_);
    m("meant", meant_, "Pulsates while the message is shown");
}

void TutorialMessage::OnCreated() {
    for (const TutorialMessageBox* const box : {&leftBox_, &rightBox_})
        if (box->text) box->text->Set(L::Get(text_));
    if (meant_) pulses_ = std::exchange(meant_->scaleInfluence, {});
}

// In Auto mode, the box is on the side with more room. Whatever the message is about pulsates more
// and more while the message grows.
void TutorialMessage::OnUpdate() {
    if (meant_) meant_->scaleInfluence = pulses_ * Owner().scale.x;
    const bool isLeft = mode_ == TutorialMessageMode::Left ||
                        (mode_ == TutorialMessageMode::Auto && Owner().position.x > 0);
    if (leftBox_.overlayRoot) leftBox_.overlayRoot->SetActive(isLeft || !rightBox_.overlayRoot);
    if (rightBox_.overlayRoot) rightBox_.overlayRoot->SetActive(!isLeft);
}

// The tap that closes the message also takes a thing, because the message may ask for that.
Routine TutorialMessage::RunFlow(IMinigameAttempt& attempt, IMinigameGameView&) {
    dynamic_cast<TripleMatchAttempt&>(attempt).Board().TapDetector().Enabled = true;
    if (meant_) meant_->SetEnabled(true);
    Show();
    co_yield WaitForAnimation();
    const int presses = frameClock.pointerPresses;
    while (frameClock.pointerPresses == presses || frameClock.pointerIsHeld) co_yield NextStep;
    Hide();
    co_yield WaitForAnimation();
    if (meant_) meant_->SetEnabled(false);
}

// ---------------------------------------------------------------- the first thing
TripleMatchPiece* TutorialTapPiece::FindGoalPiece() const {
    const TripleMatchGameBoard& board = attempt_->Board();
    const auto found = std::ranges::find_if(board.AllPieces(), [&](const auto& piece) {
        return board.Goals().CountsTowardsGoal(piece->ID());
    });
    return found != board.AllPieces().end() ? found->get() : nullptr;
}

Routine TutorialTapPiece::RunFlow(IMinigameAttempt& attempt, IMinigameGameView&) {
    constexpr float height = 2.5f;
    attempt_ = &dynamic_cast<TripleMatchAttempt&>(attempt);
    // Players who have already taken something don't need this step.
    if (!attempt_->Board().Collection().CollectedPieces().empty()) co_return;
    targetPiece_ = FindGoalPiece();
    if (!targetPiece_) co_return;
    PieceTapDetector& taps = attempt_->Board().TapDetector();
    taps.Enabled = false;
    targetPiece_->HoldInFront(height);
    taps.ExclusivePiece = targetPiece_;
    MoveToPiece();
    Show();
    co_yield WaitForAnimation();
    const Connection collected =
        targetPiece_->OnColllect.Connect([this] { targetPiece_ = nullptr; });
    taps.Enabled = true;
    for (; targetPiece_; co_yield NextStep) targetPiece_->HoldInFront(height);
    taps.ExclusivePiece = nullptr;
    Hide();
    co_yield WaitForAnimation();
}

void TutorialTapPiece::MoveToPiece() {
    const Vector2 screen = attempt_->ToScreen(targetPiece_->CentrePos());
    Owner().position = ScreenToNode(*Owner().Parent(), screen);
}

void TutorialTapPiece::OnUpdate() {
    if (targetPiece_ && attempt_) MoveToPiece();
    TutorialMessage::OnUpdate();
}
}  // namespace heap
