#include "GoalsTracker.h"

#include <algorithm>

namespace heap {
GoalsTracker::GoalsTracker(const TripleMatchLevel& level) {
    for (const auto& [id, count] : level.IterateGoals()) {
        const auto known = std::ranges::find(goals_, id, &Goal::PieceId);
        if (known != goals_.end())
            known->Set(known->CountTotal + count);
        else
            goals_.push_back({id, count, count});
    }
}

bool GoalsTracker::CountsTowardsGoal(std::string_view pieceId) const {
    return std::ranges::any_of(
        goals_, [&](const Goal& goal) { return goal.PieceId == pieceId && !goal.IsComplete(); });
}

bool GoalsTracker::AllGoalsComplete() const {
    return std::ranges::all_of(goals_, &Goal::IsComplete);
}

void GoalsTracker::OnPieceCollected(std::string_view pieceId) {
    for (Goal& goal : goals_)
        if (goal.PieceId == pieceId) goal.PieceCollected();
}

void GoalsTracker::CompleteAll() {
    for (Goal& goal : goals_) goal.Set(0);
}
}  // namespace heap
