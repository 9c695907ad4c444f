/*
 * Sets what goals still need against the hits that seekers in flight will bring. The hits for each
 * goal are rebuilt from the tracker on its counter event and whenever UpdateTargets is called, and
 * both questions about a piece then read that count. A goal can be needed for its amount or its
 * health, but only its health decides whether it's fully targeted.
 */
#include "SeekerTargetedGoalClassifier.h"

#include "TargetedPiecesTracker.h"
#include "board/attacks/Health.h"
#include "board/model/ColorableState.h"
#include "board/model/Piece.h"

#include <algorithm>

SeekerTargetedGoalClassifier::SeekerTargetedGoalClassifier(
    const IGoalsTracker& goalsTracker, TargetedPiecesTracker& targetedPiecesTracker)
    : goalsTracker_(goalsTracker),
      targetedPiecesTracker_(targetedPiecesTracker),
      counterUpdated_(targetedPiecesTracker.OnCounterUpdated.Connect([this] { UpdateTargets(); })) {
}

void SeekerTargetedGoalClassifier::UpdateTargets() {
    hasBeenUpdated_ = true;
    goalHitsCounter_.clear();
    for (const auto& targeted : targetedPiecesTracker_.Get())
        if (goalsTracker_.HasActiveGoal(*targeted.piece)) IncreaseGoalHitsCounter(*targeted.piece);
}

// Ignores pieces that need more than one hit, even if several seekers are on their way.
void SeekerTargetedGoalClassifier::IncreaseGoalHitsCounter(const Piece& piece) {
    const auto* const health = piece.States().GetStateImplementing<IHealthState>();
    const IGoalData* const goal = goalsTracker_.FindGoalData(piece);
    // A piece without a health state counts as one hit, and one with 2 hit points adds nothing.
    if (!goal || (health && health->HitPoints() > 1)) return;
    const auto found = std::ranges::find(goalHitsCounter_, goal, &GoalHits::goal);
    if (found != goalHitsCounter_.end())
        ++found->count;
    else
        goalHitsCounter_.push_back({goal, 1});
}

int SeekerTargetedGoalClassifier::HitsFor(const IGoalData& goal) const {
    const auto found = std::ranges::find(goalHitsCounter_, &goal, &GoalHits::goal);
    return found != goalHitsCounter_.end() ? found->count : 0;
}

// GoalHealthLeft takes longer to calculate, so GoalAmountLeft is checked first.
bool SeekerTargetedGoalClassifier::IsNeeded(const IGoalData& goal) const {
    // Until the first update there are no counts to compare with.
    if (!hasBeenUpdated_) return !goal.IsGoalComplete();
    const int hits = HitsFor(goal);
    // With an amount of 3 and a health of 5 left, 3 hits cover the amount but not the health, so
    // the goal is still needed.
    return goal.GoalAmountLeft() > hits || goal.GoalHealthLeft() > hits;
}

bool SeekerTargetedGoalClassifier::IsGoalPiece(const Piece& piece) const {
    const IGoalData* const goal = goalsTracker_.FindGoalData(piece);
    return goal && IsNeeded(*goal);
}

bool SeekerTargetedGoalClassifier::IsAlreadyTargetedToCompleteGoal(const Piece& piece) const {
    if (goalHitsCounter_.empty()) return false;
    const IGoalData* const goal = goalsTracker_.FindGoalData(piece);
    if (!goal || goal->IsGoalComplete()) return false;
    const int hits = HitsFor(*goal);
    // Without the first test, an incomplete goal with no health left would count as targeted with
    // no hits.
    return hits > 0 && goal->GoalHealthLeft() <= hits;
}
