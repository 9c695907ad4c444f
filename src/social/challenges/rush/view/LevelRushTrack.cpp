/*
 * Moves the parts of the track: the bar, the flags, the rope and the scrolling. SnapTo places a
 * part at once, while the routines for before, during and after the ride animate it. The bar and
 * the scrolling look up currentStage in the positions from Initialize, so that must come before
 * SnapTo, and the stage must be within the list. The routines run on after the call that made
 * them, so they hold references that they check before use.
 */
#include "LevelRushTrack.h"

#include "engine/canvas/groups.h"
#include "engine/canvas/scroll_view.h"
#include "engine/canvas/text.h"
#include "engine/motion/clip_player.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"

#include <cmath>

// Changes only the horizontal placement. With both anchors at 0, x counts from the parent's left
// edge, whatever the parent's width.
void SetTrackPosition(Node& element, float x) {
    Rectangle& rectangle = element.GetRectangle();
    Placement placement = rectangle.GetPlacement();
    placement.anchorLow.x = placement.anchorHigh.x = 0;
    placement.position.x = x;
    rectangle.Write(placement);
}

static float PositionOf(const std::vector<float>& positions, const ViewProgress& progress) {
    return positions[std::size_t(progress.currentStage)];
}

// Also ends if the player is destroyed or stops running, so that a hidden view can't keep the
// sequence waiting.
static Routine PlayTrackClip(Ref<ClipPlayer> player, std::string clip) {
    player->Play(clip);
    while (player && player->Running() && player->IsPlaying()) co_yield NextStep;
}

// ---------------------------------------------------------------- the bar
void LevelRushProgressBar::Members(MemberList& m) {
    m("mask", mask_, "Hides the part that isn't reached yet");
    m("stageMarker", stageMarkerTemplate_, "Copied for each stage");
    m("stageIndicator", stageIndicator_, "Moves along with the rider");
    m("stageNumber", stageNumber_, "Shows the number of the stage");
}

// Adds a marker for each stage except the first and the last, which are marked by something else.
void LevelRushProgressBar::Initialize(const StagePositions& positions) {
    positions_ = positions;
    const float start = positions.front();
    Rectangle& bar = Owner().GetRectangle();
    Placement placement = bar.GetPlacement();
    placement.pivot.x = placement.anchorLow.x = placement.anchorHigh.x = 0;
    placement.position.x = start;
    placement.difference.x = positions.back() - start;
    bar.Write(placement);
    // With four positions, stages 1 and 2 get a marker. Their places are relative to the start,
    // because the bar itself begins there.
    for (std::size_t stage = 1; stage + 1 < positions.size(); ++stage) {
        Node& marker = stageMarkerTemplate_->Parent()->Add(stageMarkerTemplate_->Copy());
        marker.SetActive(true);
        SetTrackPosition(marker, positions[stage] - start);
    }
    stageIndicator_->SetIndex(-1);
}

// Takes a position along the track. For a bar from 300 to 1680, an x of 900 leaves a right margin
// of 780 and puts the indicator at 600.
void LevelRushProgressBar::Show(float x) {
    mask_->margins.right = positions_.back() - x;
    SetTrackPosition(*stageIndicator_, x - positions_.front());
}

void LevelRushProgressBar::SnapTo(const ViewProgress& progress) {
    Show(PositionOf(positions_, progress));
    Animate(progress.currentStage);
}

void LevelRushProgressBar::Animate(int currentStage) {
    stageNumber_->Set(std::to_string(currentStage));
}

// The bar stays between the two stages, even if the rider overshoots.
Routine LevelRushProgressBar::AnimateProgress(const ProgressTransition& way) {
    if (way.from.currentStage == way.to.currentStage) return {};
    const float from = PositionOf(positions_, way.from), to = PositionOf(positions_, way.to);
    // The positions and the curve are copied into the function, because it's called long after
    // this method has returned, when the transition may be gone.
    return FiberAnimation::Animate(
        way.duration, [=, curve = way.curve, bar = Ref(*this)](float part) {
            const float eased = std::clamp(curve.EasedAt(part), 0.0f, 1.0f);
            if (bar) bar->Show(from + (to - from) * eased);
        });
}

// Shows the final stage, because the ride may have ended before it was triggered.
Routine LevelRushProgressBar::AnimatePostProgress(const ViewProgress& current) {
    Animate(current.currentStage);
    return {};
}

// ---------------------------------------------------------------- flags
void LevelRushCheckpointIndicator::Members(MemberList& m) {
    m("indicator", indicator_);
    m("animator", animator_);
    m("enable", enableClip_);
    m("disable", disableClip_);
}

void LevelRushCheckpointIndicator::OnCreated() { indicator_->SetActive(false); }

void LevelRushCheckpointIndicator::Animate(bool isCurrent) {
    // Only a change plays a clip, so repeated calls with the same value don't restart it.
    if (std::exchange(wasCurrentTier_, isCurrent) == isCurrent) return;
    indicator_->SetActive(true);
    animator_->Play(isCurrent ? enableClip_ : disableClip_);
}

// ---------------------------------------------------------------- the rope
void LevelRushRope::Members(MemberList& m) {
    m("visualRoot", visualRoot_);
    m("animator", animator_);
    m("engage", engageAnim_, "The rope tightens");
    m("release", releaseAnim_, "The rope drops");
}

void LevelRushRope::SnapTo(const ViewProgress&) { visualRoot_->SetActive(false); }

Routine LevelRushRope::AnimatePreProgress(const ProgressTransition& way) {
    // The rope is only shown when the ride goes backwards. On other rides it stays hidden, as
    // SnapTo left it.
    if (!way.IsBackwards()) return {};
    visualRoot_->SetActive(true);
    return PlayTrackClip(animator_, engageAnim_);
}

// Takes its arguments by value, because the coroutine outlasts the call, and the rope may be
// destroyed while the clip plays.
static Routine ReleaseRope(Ref<ClipPlayer> animator, std::string clip, Ref<Node> rope) {
    co_yield PlayTrackClip(animator, clip);
    if (rope) rope->SetActive(false);
}

Routine LevelRushRope::AnimatePostProgress(const ViewProgress&) {
    return ReleaseRope(animator_, releaseAnim_, visualRoot_);
}

// ---------------------------------------------------------------- scrolling
void LevelRushAutoScroll::Members(MemberList& m) { m("scrollRect", scrollRect_); }

// Converts the positions to the range from 0 to 1 that the scroll view takes. Positions of 300,
// 990 and 1680 become 0, 0.5 and 1. The first and the last must differ, because their distance is
// the divisor.
void LevelRushAutoScroll::Initialize(const StagePositions& positions) {
    normalPositions_.clear();
    for (const float x : positions)
        normalPositions_.push_back((x - positions.front()) /
                                   (positions.back() - positions.front()));
}

void LevelRushAutoScroll::Show(float place) {
    // Remembered so that OnUpdate can set it again when the width changes, and as the starting
    // point of ScrollTo.
    position_ = place;
    scrollRect_->SetScrollPosition({place, 1});
}

void LevelRushAutoScroll::SnapTo(const ViewProgress& progress) {
    Show(PositionOf(normalPositions_, progress));
}

// The width is unknown until the view is on the screen, so the position has to be set again then.
void LevelRushAutoScroll::OnUpdate() {
    const float width = Owner().GetRectangle().Size().x;
    if (std::exchange(width_, width) != width) Show(position_);
}

// Scrolls the track, and keeps the player from dragging it in the meantime.
Routine LevelRushAutoScroll::ScrollTo(Ref<LevelRushAutoScroll> self, float to, float duration,
                                      Curve curve) {
    // The exit handler gets its own reference to the scroll view, so it can enable dragging again
    // even if this component is gone.
    const Ref<ScrollView> scroll = self->scrollRect_;
    scroll->SetEnabled(false);
    co_yield OnExit([scroll] {
        if (scroll) scroll->SetEnabled(true);
    });
    co_yield FiberAnimation::Animate(duration, curve, [=, from = self->position_](float part) {
        // The clamp keeps the track between the two places, even if the curve overshoots.
        if (self) self->Show(from + (to - from) * std::clamp(part, 0.0f, 1.0f));
    });
}

Routine LevelRushAutoScroll::AnimateProgress(const ProgressTransition& way) {
    // Without a duration there is nothing to animate, and dragging isn't disabled.
    if (way.duration <= 0) return {};
    return ScrollTo(*this, PositionOf(normalPositions_, way.to), way.duration, way.followCurve);
}

Routine LevelRushAutoScroll::ShowStage(const ViewProgress& stage) {
    constexpr float seconds = 0.6f;
    position_ = scrollRect_->ScrollPosition().x;  // the player may have dragged the track
    const float place = PositionOf(normalPositions_, stage);
    constexpr float nothing = 0.001f;  // the position isn't exact
    // If the stage is already in place, the empty routine spares the player 0.6 seconds in which
    // the track can't be dragged.
    return std::abs(place - position_) < nothing
               ? Routine()
               : ScrollTo(*this, place, seconds, Curve::EaseInOut(0, 0, 1, 1));
}
