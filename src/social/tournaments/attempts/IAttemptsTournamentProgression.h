// The player's points in the run, and what the next win is worth.
#pragma once
#include "AttemptsTournamentData.h"

enum class LevelDifficulty;
struct ILumoraLevel;

namespace tournaments {
// The item id of these points on the screen after a level. It must be the same in RewardWidgets.h,
// RewardMoveEffects.h, LevelCompletedView.cpp and content/Counters/Bag.json, so that the points fly
// to the tournament's button.
struct AttemptTournamentPointId {
    static constexpr auto Id = "AttemptTournamentPoint";
};

// What the views need to know about the last level.
struct AttemptsTournamentDeferredVisualData {
    int PointsEarnedLastLevel = 0;
    bool ShouldPointsBeAssigned = false;  // false if the run was over when they were won
    int AttemptsForLastLevel = -1;
};

struct IAttemptsTournamentLevelProvider {
    virtual ~IAttemptsTournamentLevelProvider() = default;
    virtual std::shared_ptr<const ILumoraLevel> GetLevel() const = 0;  // the next one, or null
};

// If there's no run, the score, the attempts and the number of levels are 0.
struct IAttemptsTournamentProgression {
    virtual ~IAttemptsTournamentProgression() = default;
    Event<bool> Progressed;  // raised after a win; true for LevelDifficulty::Hard

    virtual AttemptsTournamentDeferredVisualData& DeferredVisualData() = 0;
    virtual int Score() const = 0;
    virtual int Attempts() const = 0;       // lost tries at the current level
    virtual int LevelProgress() const = 0;  // number of levels won
    virtual int PointsForCurrentAttempt() const = 0;
    virtual int PointsForNextAttempt() const = 0;
    virtual bool HasUnsubmittedScore() const = 0;
    virtual LevelDifficulty DifficultyForCurrentLevel() const = 0;

    virtual void LevelCompleted(LevelDifficulty levelDifficulty) = 0;
    virtual void LevelAttempted() = 0;
    virtual void LevelStarted() = 0;
    virtual bool IsAtLowestAttemptLevel() const = 0;  // the points can't drop any further
    virtual void UpdateCurrentLevelValues() = 0;
    virtual void ProgressionWasSubmitted() = 0;
    virtual int GetPointsForAttempts(LevelDifficulty levelDifficulty, int attempts) const = 0;
    virtual void ResetAttempts() = 0;
    virtual PointsTable GetPointsForAttemptsAscending() const = 0;
    virtual PointsTable GetPointsForAttemptsDescending() const = 0;
};
}  // namespace tournaments
