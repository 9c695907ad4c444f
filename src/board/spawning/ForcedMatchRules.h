// If the moves are used up and goals are still open, new pieces keep making matches.
#pragma once
#include "board/goals/IGoalsTracker.h"
#include "board/matching/MovesTracker.h"

class ForcedMatchRules {
public:
    ForcedMatchRules(const MovesTracker& movesTracker, IGoalsTracker& goalsTracker)
        : movesTracker_(movesTracker), goalsTracker_(goalsTracker) {}

    bool WantForcedMatches() const {
        return movesTracker_.CurrentMoves() <= 0 && !goalsTracker_.CompletedAllGoals();
    }

private:
    const MovesTracker& movesTracker_;
    IGoalsTracker& goalsTracker_;
};
