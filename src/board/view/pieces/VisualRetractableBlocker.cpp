/*
 * Shows chains of retracting blocks in two ways. Either each block switches on the picture for its
 * direction and shrinks it while it retracts, or the root of a straight chain draws one tape. The
 * tape's length is the sum of what is left of the blocks: UpdateVisuals measures it, and OnUpdate
 * draws it with interpolation and scales it during a reveal.
 */
#include "VisualRetractableBlocker.h"

#include "board/view/board/VisualBusyState.h"
#include "foundation/time/clock.h"

#include <algorithm>

// ---------------------------------------------------------------- a picture for each block
void VisualRetractableBlocker::DirectionPivot::Members(MemberList& m) {
    m("pivot", pivot);
    m("direction", direction);
    m("scaleMask", scaleMask);
}

void VisualRetractableBlocker::Members(MemberList& m) { m("directionPivots", directionPivots_); }

void VisualRetractableBlocker::OnInitialized() {
    VisualBusyState::OnInitialized();
    ReflectState();
}

void VisualRetractableBlocker::ReflectState() {
    const auto* const state = GetPiece().GetState<RetractableBlockerState>();
    // Without the state, no picture is shown.
    for (const DirectionPivot& one : directionPivots_)
        if (one.pivot) one.pivot->SetActive(state && one.direction == state->direction);
}

Routine VisualRetractableBlocker::VisualizeBusyState(
    std::shared_ptr<RetractableBlockerBusyState> state) {
    while (state->retractionPercent < 1) {
        const float retracted = std::clamp(Interpolate(state->retractionPercent), 0.0f, 1.0f);
        // The mask picks the axes: with a mask of (1, 0, 0), a block that is a quarter retracted
        // has a scale of (0.75, 1, 1).
        for (const DirectionPivot& one : directionPivots_)
            if (one.pivot) one.pivot->scale = Vector3(1, 1, 1) - one.scaleMask * retracted;
        co_yield NextStep;
    }
}

// ---------------------------------------------------------------- one tape for all blocks
void VisualSingleDirectionRetractableBlocker::Members(MemberList& m) {
    m("widget", widget_);
    m("bentBlocks", bentBlocks_);
    m("revealAnimation", revealAnimation_);
}

// Only call this at the start: a chain that bends is still drawn as such when only a straight part
// of it is left.
static bool IsStraight(const RetractableBlockerState& block) {
    // Any block of the chain may ask, so this first follows the children to the last block, then
    // compares directions going up through the parents. The last block's own direction is left
    // out, because it is End where a tape is drawn.
    const RetractableBlockerState* root = &block;
    while (root->child) root = root->child;
    if (!root->parent) return true;
    const auto direction = root->parent->direction;
    // Relies on the order of the enum: the straight directions must come first, with Right as the
    // last of them.
    if (direction > RetractableBlockerDirection::Right) return false;  // the rest are diagonal
    for (const auto* one = root->parent; one; one = one->parent)
        if (one->direction != direction) return false;
    return true;
}

void VisualSingleDirectionRetractableBlocker::OnInitialized() {
    const auto* const state = GetPiece().GetState<RetractableBlockerState>();
    if (!state) return;
    const bool isStraight = IsStraight(*state);
    if (bentBlocks_) bentBlocks_->SetActive(!isStraight);
    // Only the root of a straight chain sets state_. In the other blocks it stays null, which
    // turns off their widget and makes UpdateVisuals and ReflectState return early.
    if (isStraight && state->direction == RetractableBlockerDirection::End) state_ = state;
    widget_->Owner().SetActive(DrawsChain());
    if (!DrawsChain()) return;
    // Must be set before ReflectState, which would otherwise pass on the initial length of 0.
    length_ = LogicalLength();
    ReflectState();
}

float VisualSingleDirectionRetractableBlocker::LogicalLength() const {
    float length = 0;
    for (const RetractableBlockerState* block = state_; block; block = block->parent) {
        const auto* const retracts = block->Owner()->Busyness().Get<RetractableBlockerBusyState>();
        // A block that isn't retracting counts as 1. Three blocks, one of them a quarter
        // retracted, make 2.75. The limit of 1 keeps a finished block from taking length away from
        // the others.
        length += 1 - (retracts ? std::min(retracts->retractionPercent, 1.0f) : 0);
    }
    return length;
}

void VisualSingleDirectionRetractableBlocker::UpdateVisuals() {
    if (!DrawsChain()) return;
    length_ = LogicalLength();
    interpolator_.Tick();
}

void VisualSingleDirectionRetractableBlocker::ReflectState() {
    if (!DrawsChain()) return;
    // The root's own direction is End, so the tape takes that of the next block. A root without a
    // parent leaves the widget's direction alone.
    if (state_->parent) widget_->SetDirection(state_->parent->direction);
    // Once the reveal is over the factor is exactly 1, whatever value the curve ends with.
    const float revealed =
        revealRatio_ < 1 && !revealAnimation_.Empty() ? revealAnimation_(revealRatio_) : 1;
    widget_->SetLength(interpolator_(length_) * revealed);
}

void VisualSingleDirectionRetractableBlocker::HidePiece() {
    revealRatio_ = 0;
    // A reveal that is still running would raise the ratio again.
    revealAnimationFiber_.Terminate();
}

Routine VisualSingleDirectionRetractableBlocker::RevealAnimation() {
    constexpr float reveals = 2.5f;  // per second
    while (revealRatio_ < 1) {
        // A full reveal takes 0.4 seconds. It goes on from the current ratio, so without HidePiece
        // before it there is nothing left to animate.
        revealRatio_ = std::min(revealRatio_ + frameClock.step * reveals, 1.0f);
        co_yield NextStep;
    }
}
