/*
 * Moves, scales and dims by evaluating a curve over time and passing the value to a setter, which
 * the instant variants call directly. The movement and scale routines are static and hold a Ref to
 * their component, so they end quietly if it's destroyed between two steps. A movement also
 * remembers how far it got, so that a new layout can put the board back at the same part of a way
 * whose length has changed.
 */
#include "GameboardElements.h"

#include "engine/canvas/image.h"
#include "engine/node/rectangle.h"
#include "foundation/time/clock.h"
#include "ui/views/effects/UIFadeUtility.h"

#include <algorithm>

// ---------------------------------------------------------------- places
void GameboardMovement::Members(MemberList& m) {
    BaseElementAnimation::Members(m);
    m("pivot", pivot_);
    m("view", view_);
    m("moveCurveIn", moveCurveIn_);
    m("moveCurveOut", moveCurveOut_);
}

// Until the first movement there is no progress, and a new layout leaves the pivot where it is.
void GameboardMovement::OnCreated() {
    layoutChanged_ = view_->LayoutChanged.Connect([this] {
        if (progress_) ApplyProgress(*progress_);
    });
}

void GameboardMovement::SetProgress(float part) {
    progress_ = std::clamp(part, 0.0f, 1.0f);
    ApplyProgress(*progress_);
}

// Takes the curve by value, so the routine doesn't depend on the component's own copy. With a
// duration of 1 and steps of 0.25, it applies the curve at 0, 0.25, 0.5 and 0.75, then ends
// exactly on curve(1). A duration of 0 skips the loop, and with it the division.
Routine GameboardMovement::Move(Ref<GameboardMovement> movement, Curve curve, float duration) {
    for (float time = 0; time < duration && movement; time += frameClock.step) {
        movement->SetProgress(curve(time / duration));
        co_yield NextStep;
    }
    if (movement) movement->SetProgress(curve(1));
}

void GameboardPosition::Members(MemberList& m) {
    GameboardMovement::Members(m);
    m("moveToPivot", moveToPivot_);
}

// The extra distance is 113 for a board 568 wide, 63 for 468, and 0 from 342 downwards. It's
// measured along the x axis of the target's parent.
void GameboardPosition::ApplyProgress(float part) {
    constexpr float widest = 568, furtherForWidest = 113;
    if (!startPosition_) startPosition_ = pivot_->position;
    const float width = view_->PerTileSize() * float(view_->GameboardTileWidth());
    const float further =
        std::clamp(furtherForWidest - (widest - width) * 0.5f, 0.0f, furtherForWidest);
    // Back to the start before its world position is read; otherwise each step would begin where
    // the last one ended, and the parts would add up.
    pivot_->position = *startPosition_;
    const Vector3 start = pivot_->WorldPosition();
    const Vector3 target = moveToPivot_->WorldPosition() +
                           moveToPivot_->Parent()->WorldMatrix().Direction({further, 0, 0});
    pivot_->SetWorldPosition(start + (target - start) * part);
}

// At part 0 the board must be out of sight. With tiles of 50, 9 columns and the area in the middle
// of a view 1000 wide, the way is max(700, 500 + 275) = 775, which leaves the left side of a
// centred board one tile beyond the edge.
void GameboardPositionFromAnchor::ApplyProgress(float part) {
    const float tile = view_->PerTileSize(), width = float(view_->GameboardTileWidth());
    const Vector2 in = view_->MiddleOfArea();
    const float edge = view_->Owner().GetRectangle().Size().x * 0.5f - in.x;  // for wide windows
    const float way = std::max(tile * (width + 5), edge + tile * (width * 0.5f + 1));
    pivot_->position = Vector3(in + Vector2(way * (1 - part), 0), pivot_->position.z);
}

// ---------------------------------------------------------------- sizes
void GameboardScaler::Members(MemberList& m) {
    BaseElementAnimation::Members(m);
    m("scaleOutDuration", scaleOutDuration_);
    m("pivot", pivot_);
    m("scaleCurveIn", scaleCurveIn_);
    m("scaleCurveOut", scaleCurveOut_);
}

// Scales from the size found at the first call, so repeated calls don't multiply.
void GameboardScaler::SetScale(float scale) {
    if (!baseScale_) baseScale_ = pivot_->scale;
    pivot_->scale = *baseScale_ * scale;
}

Routine GameboardScaler::Scale(Ref<GameboardScaler> scaler, Curve curve, float duration) {
    for (float time = 0; time < duration && scaler; time += frameClock.step) {
        scaler->SetScale(curve(time / duration));
        co_yield NextStep;
    }
    if (scaler) scaler->SetScale(curve(1));
}

// ---------------------------------------------------------------- the background
void GameboardOverlay::Members(MemberList& m) {
    BaseElementAnimation::Members(m);
    m("overlay", overlay_);
    m("minAlpha", minAlpha_);
    m("maxAlpha", maxAlpha_);
    m("curveIn", curveIn_);
    m("curveOut", curveOut_);
}

bool GameboardOverlay::IsActive() const { return overlay_->Owner().Active(); }

// Not a coroutine itself: the image is switched on during the call, not at the routine's first
// step.
Routine GameboardOverlay::AnimateIn() {
    overlay_->SetEnabled(true);
    return UIFadeUtility::FadeAlpha(overlay_, minAlpha_, maxAlpha_, 0, curveIn_);
}

static Routine FadeAndHide(Ref<Image> overlay, Routine fade) {
    co_yield std::move(fade);
    if (overlay) overlay->SetEnabled(false);
}

Routine GameboardOverlay::AnimateOut() {
    overlay_->SetEnabled(true);
    return FadeAndHide(
        overlay_, UIFadeUtility::FadeAlpha(overlay_, minAlpha_, maxAlpha_, duration_, curveOut_));
}

void GameboardOverlay::SetInstantIn() {
    UIFadeUtility::SetAlpha(*overlay_, maxAlpha_);
    overlay_->SetEnabled(true);
}

void GameboardOverlay::SetInstantOut() {
    UIFadeUtility::SetAlpha(*overlay_, minAlpha_);
    overlay_->SetEnabled(false);
}
