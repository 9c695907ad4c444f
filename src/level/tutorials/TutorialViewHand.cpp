// The part of TutorialView that shows the move, with a hand and with the pieces.
#include "TutorialView.h"
#include "engine/input/input.h"
#include "engine/motion/figure.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <numeric>

void TutorialView::ShowInputAnimation(std::vector<Coord> inputMask,
                                      TutorialInputAnimation animation) {
    // Cleared before the test for an empty mask, so that StepHint() doesn't bring back the
    // previous move.
    repeatsHint_ = false;
    fiber_.Terminate();
    swapAndTapGraphics_->SetActive(!inputMask.empty());
    if (inputMask.empty()) return;
    cachedInputMask_ = std::move(inputMask);
    inputAnimation_ = animation;
    StartHint();
}

void TutorialView::StartHint() {
    repeatsHint_ = true;
    const std::vector<Coord>& cells = cachedInputMask_;
    // Two or more cells mean a swap of the first two, unless a tap is asked for.
    if (cells.size() > 1 && inputAnimation_ != TutorialInputAnimation::Tap) {
        pieceAnimator_->SetupInputPieces(cells[0], cells[1]);
        return fiber_.Start(AnimateSwap(cells[0], cells[1]));
    }
    // A tap on several cells sets up no input piece, so only the hand moves.
    if (cells.size() == 1) pieceAnimator_->SetupInputPieces(cells[0], cells[0]);
    // The hand taps the average cell, rounded by integer division: (2, 3) and (3, 3) give (2, 3).
    // The mask can't be empty here, since ShowInputAnimation() returns before it stores one.
    const Coord sum = std::accumulate(cells.begin(), cells.end(), Coord());
    fiber_.Start(AnimateTap({sum.x / int(cells.size()), sum.y / int(cells.size())}));
}

void TutorialView::DisableTapAndSwapAnimations() {
    swapAndTapAnimation_->ResetPose();
    swapAndTapGraphics_->SetActive(false);
}

Routine TutorialView::PauseForDuration(float pauseDuration) {
    swapAndTapAnimation_->tint.a = alphaCurve_(1);
    co_yield FiberHelper::Wait(pauseDuration);
}

void TutorialView::HideInputAnimation() {
    // Without this, StepHint() would start the hand again once the fiber has stopped.
    repeatsHint_ = false;
    fiber_.Terminate();
    DisableTapAndSwapAnimations();
    pieceAnimator_->Reset();
}

// If the player touches the screen, they have understood, or want to try. The hand then stops and
// fades out, as between two movements. After a while it shows the move again.
void TutorialView::StepHint() {
    constexpr float fadeAfterTouch = 0.15f;
    if (input[PointerButton::Left].wentDown) {
        fiber_.Terminate();
        // Every touch starts the wait anew, even while the hand is already gone.
        secondsUntilHint_ = cooldownAfterInput_;
    }
    // While the hand is moving, the step ends here. The fade and the countdown below only run once
    // its fiber has stopped.
    if (fiber_.Step()) return;
    float& strength = swapAndTapAnimation_->tint.a;
    // Takes 0.15 seconds from full strength: a frame of 0.03 seconds removes 0.2. This goes on
    // even if the hint won't repeat.
    strength = std::max(strength - frameClock.step / fadeAfterTouch, 0.0f);
    if (!repeatsHint_ || !visualBoard_) return;
    secondsUntilHint_ -= frameClock.step;
    if (secondsUntilHint_ <= 0) StartHint();
}

void TutorialView::ShowHand(Vector2 place, float time) const {
    swapAndTapGraphics_->position = Vector3(place);
    swapAndTapAnimation_->tint.a = alphaCurve_(time);
}

// Keeps the pieces moving during the pause. Always takes at least one frame.
Routine TutorialView::Pause(float* time, std::function<void(float)> progress) {
    swapAndTapAnimation_->tint.a = alphaCurve_(1);
    float pause = 0;
    // The test comes last so that there's a yield even if the pause is 0. Otherwise the endless
    // loop of AnimateTap() could run without ever yielding if the tap's duration were 0 too.
    do {
        progress(*time);
        co_yield NextStep;
        *time += frameClock.step;
        pause += frameClock.step;
    } while (pause < pauseBetweenAnimations_);
}

Routine TutorialView::AnimateSwap(Coord from, Coord to) {
    // The loop below has no end, so this handler is what returns the pieces when the fiber is
    // terminated. The animator may be gone by then.
    co_yield OnExit([this] {
        if (pieceAnimator_) pieceAnimator_->Reset();
    });
    // The columns are compared first, so left or right wins if the cells differ in both
    // directions. A smaller y is further down.
    const std::string& animation = to.x < from.x   ? swapAnimationLeftName_
                                   : to.x > from.x ? swapAnimationRightName_
                                   : to.y < from.y ? swapAnimationDownName_
                                                   : swapAnimationUpName_;
    const Curve& easing = from.x == to.x ? swapVerticalCurve_ : swapHorizontalCurve_;
    // In seconds, and longer than the hand's movement: at a speed of 2 with a pause of 1, the hand
    // arrives after 0.5 of 1.5 seconds. The pieces have then made a third of their progress and go
    // on during the pause.
    const float iteration = 1 / swapAnimationSpeed_ + pauseBetweenAnimations_;
    const auto progress = [this, iteration](float time) {
        pieceAnimator_->ProgressSwapPieceAnimation(time / iteration);
    };
    while (true) {
        float time = 0;
        swapAndTapAnimation_->Play(0, animation, Loop::No);
        for (float hand = 0; hand <= 1; hand += frameClock.step * swapAnimationSpeed_) {
            // Looked up in each frame, so the hand stays on the cells if the layout changes on the
            // way.
            const Vector2 start = GetCellPosition(from);
            const float part = std::clamp(easing.EasedAt(hand), 0.0f, 1.0f);
            ShowHand(start + (GetCellPosition(to) - start) * part, hand);
            progress(time);
            co_yield NextStep;
            time += frameClock.step;
        }
        co_yield Pause(&time, progress);
        // Frames rarely add up to exactly one iteration, so this brings the pieces to progress 1.
        progress(iteration);
        // Has to follow the last progress call, which could otherwise trigger the highlight a
        // second time.
        pieceAnimator_->StartNextIteration();
    }
}

// The piece only reacts once the hand is gone.
Routine TutorialView::AnimateTap(Coord at) {
    co_yield OnExit([this] {
        if (pieceAnimator_) pieceAnimator_->Reset();
    });
    const float iteration = pauseBetweenAnimations_ + tapAnimationDuration_;
    const auto progress = [this, iteration](float time) {
        pieceAnimator_->ProgressTapPieceAnimation(time / iteration);
    };
    while (true) {
        float time = 0;
        swapAndTapAnimation_->Play(0, tapAnimationName_, Loop::No);
        for (float hand = 0; hand < tapAnimationDuration_;
             hand += frameClock.step * swapAnimationSpeed_) {
            ShowHand(GetCellPosition(at), hand);
            // The time stands still in this loop and advances in Pause(), which keeps the piece at
            // progress 0 while the hand taps.
            progress(time);
            co_yield NextStep;
        }
        co_yield Pause(&time, progress);
        progress(iteration);
        pieceAnimator_->StartNextIteration();
    }
}
