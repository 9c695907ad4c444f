// Says which pieces a goal still needs, once the seekers on their way have done their work.
#pragma once
#include "board/goals/IGoalsTracker.h"

class TargetedPiecesTracker;

class SeekerTargetedGoalClassifier final : public IGoalClassifier {
public:
    SeekerTargetedGoalClassifier(const IGoalsTracker& goalsTracker,
                                 TargetedPiecesTracker& targetedPiecesTracker);

    void UpdateTargets();
    bool IsGoalPiece(const Piece& piece) const override;

    // Seekers are on their way to all that is left of its goal.
    bool IsAlreadyTargetedToCompleteGoal(const Piece& piece) const;

private:
    struct GoalHits {
        const IGoalData* goal;
        int count;  // pieces that will count for it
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
