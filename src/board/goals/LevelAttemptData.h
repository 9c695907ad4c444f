// What attempts count down: moves or time. For views.
#pragma once
#include "ILevelAttempt.h"
#include "board/matching/MovesTracker.h"

class LevelAttemptMovesReader final : public ILevelAttemptData {
public:
    explicit LevelAttemptMovesReader(const MovesTracker& movesTracker)
        : movesTracker_(movesTracker) {}

    int MaxMoves() const { return movesTracker_.MaxMoves(); }
    int CurrentMoves() const { return movesTracker_.CurrentMoves(); }

private:
    const MovesTracker& movesTracker_;
};

// All in seconds. The time left can fall below 0, because a level with goals only ends when its
// board is stable.
class LevelAttemptTimer final : public ILevelAttemptData {
public:
    explicit LevelAttemptTimer(float timeLeft) : fullDuration(timeLeft), timeLeft_(timeLeft) {}

    float fullDuration;
    float TimeLeft() const { return timeLeft_; }
    void AddTime(float seconds) { timeLeft_ += seconds; }
    void SubtractTime(float seconds) { timeLeft_ -= seconds; }

private:
    float timeLeft_;
};
