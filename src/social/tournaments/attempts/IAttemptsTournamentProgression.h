// What the player has in the run, and what the next win is worth.
#pragma once
#include "AttemptsTournamentData.h"

enum class LevelDifficulty;
struct ILumoraLevel;

namespace tournaments {
// Under this name the screen of a won level counts the points.
struct AttemptTournamentPointId {
    static constexpr auto Id = "AttemptTournamentPoint";
};

// What the rules leave for the screens.
struct AttemptsTournamentDeferredVisualData {
    int PointsEarnedLastLevel = 0;
    bool ShouldPointsBeAssigned = false;  // they came before the run was over
    int AttemptsForLastLevel = -1;
};

struct IAttemptsTournamentLevelProvider {
    virtual ~IAttemptsTournamentLevelProvider() = default;
    virtual std::shared_ptr<const ILumoraLevel> GetLevel() const = 0;  // the next one, or null
};

// Without a run all numbers are 0.
struct IAttemptsTournamentProgression {
    virtual ~IAttemptsTournamentProgression() = default;
    Event<bool> Progressed;  // a level was won; whether it was a hard one

    virtual AttemptsTournamentDeferredVisualData& DeferredVisualData() = 0;
    virtual int Score() const = 0;
    virtual int Attempts() const = 0;       // lost ones at the present level
    virtual int LevelProgress() const = 0;  // so many levels were won
    virtual int PointsForCurrentAttempt() const = 0;
    virtual int PointsForNextAttempt() const = 0;
    virtual bool HasUnsubmittedScore() const = 0;
    virtual LevelDifficulty DifficultyForCurrentLevel() const = 0;

    virtual void LevelCompleted(LevelDifficulty levelDifficulty) = 0;
    virtual void LevelAttempted() = 0;
    virtual void LevelStarted() = 0;
    virtual bool IsAtLowestAttemptLevel() const = 0;  // the points can't fall further
    virtual void UpdateCurrentLevelValues() = 0;
    virtual void ProgressionWasSubmitted() = 0;
    virtual int GetPointsForAttempts(LevelDifficulty levelDifficulty, int attempts) const = 0;
    virtual void ResetAttempts() = 0;
    virtual PointsTable GetPointsForAttemptsAscending() const = 0;
    virtual PointsTable GetPointsForAttemptsDescending() const = 0;
};
}  // namespace tournaments
