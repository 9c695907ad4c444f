/*
 * Follows an area's own goal and, once that is complete, runs a short delay and then the opening
 * animation. Initialize has to come before the goal is used, and each call of Tick advances the
 * delay or the animation by one frame's time.
 */
#include "UnlockableArea.h"

#include "board/attacks/Health.h"
#include "board/goals/PieceCollectedForGoalState.h"
#include "board/model/Piece.h"
#include "board/systems/BoardTime.h"

#include <algorithm>
#include <cstdlib>

// In seconds, or half that while nothing is falling. Tall areas take longer.
static constexpr float unlockDurationPerTile = 0.25f;

void UnlockableArea::Initialize(IGoalsTracker& goalsTracker) {
    goal_ = goalsTracker.CreateGoalDataFromDefinition(areaData_.unlockGoal);
    stateChanged_ = goal_->GoalStateChanged.Connect([this] { GoalOnGoalStateChanged(); });
    pieceCollected_ =
        goal_->PieceCollected.Connect([this](Piece& piece) { GoalDidCollectPiece(piece); });
    // The goal may be complete from the outset, so its state is read once without waiting for a
    // signal.
    GoalOnGoalStateChanged();
}

// Once complete, the goal stays complete, even if new pieces appear.
void UnlockableArea::GoalOnGoalStateChanged() { goalComplete_ |= goal_->IsGoalComplete(); }

void UnlockableArea::GoalDidCollectPiece(Piece& piece) {
    if (piece.Has<Health>()) piece.States().AddState<PieceCollectedForGoalState>();
}

void UnlockableArea::Tick() {
    if (!goalComplete_ || unlockAnimation_ >= 1) return;
    if (unlockDelay_ > 0) {
        unlockDelay_ -= BoardTime::DeltaTime();
        return;
    }
    // Top and bottom are both inside the area, so five rows give a difference of 4 and take 1
    // second. Three rows would give 0.5, which the minimum raises to 0.75.
    const float duration =
        std::max(minUnlockDuration, unlockDurationPerTile * float(std::abs(Top() - Bottom())));
    unlockAnimation_ = std::min(unlockAnimation_ + BoardTime::DeltaTime() / duration, 1.f);
}

void UnlockableArea::Members(MemberList& m) {
    int left = goal_->GoalAmountLeft();
    m("left", left);
    m("delay", unlockDelay_);
    m("opening", unlockAnimation_);
}
