// Decides which pieces a goal will still need after all seekers in flight have landed.
#pragma once
#include "board/goals/IGoalsTracker.h"

class TargetedPiecesTracker;

class SeekerTargetedGoalClassifier final : public IGoalClassifier {
public:
    SeekerTargetedGoalClassifier(const IGoalsTracker& goalsTracker,
                                 TargetedPiecesTracker& targetedPiecesTracker);

    void UpdateTargets();
    bool IsGoalPiece(const Piece& piece) const override;

    // True if seekers are already on their way to everything that its goal still needs.
    bool IsAlreadyTargetedToCompleteGoal(const Piece& piece) const;

private:
    struct GoalHits {
        const IGoalData* goal;
        int count;  // pieces that seekers will hit for it
    };

    void IncreaseGoalHitsCounter(const Piece& piece);
    int HitsFor(const IGoalData& goal) const;
    bool IsNeeded(const IGoalData& goal) const;

    const IGoalsTracker& goalsTracker_;
    const TargetedPiecesTracker& targetedPiecesTracker_;
    RecycledList<GoalHits> goalHitsCounter_;
    bool hasBeenUpdated_ = false;
    Connection counterUpdated_;
};
