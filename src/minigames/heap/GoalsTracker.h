// What the player has to collect, and how much of it is still missing.
#pragma once
#include "TripleMatchLevel.h"

namespace heap {
struct Goal {
    std::string PieceId;
    int CountTotal = 0, CountRemaining = 0;

    void Set(int count) { CountTotal = CountRemaining = count; }
    void PieceCollected() {
        if (CountRemaining > 0) --CountRemaining;
    }
    bool IsComplete() const { return CountRemaining < 1; }
};

class GoalsTracker {
public:
    explicit GoalsTracker(const TripleMatchLevel& level);

    bool CountsTowardsGoal(std::string_view pieceId) const;
    bool AllGoalsComplete() const;
    const std::vector<Goal>& IterateGoals() const { return goals_; }
    void OnPieceCollected(std::string_view pieceId);
    void CompleteAll();

private:
    std::vector<Goal> goals_;
};
}  // namespace heap
