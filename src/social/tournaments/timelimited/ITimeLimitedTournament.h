// Interfaces for short tournaments. Players can join one as long as a full run still fits in before
// the feature ends. Once they've joined, a clock runs, and their points from levels count.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

namespace tournaments {
enum class TimeLimitedTournamentMode { RealPlayers, FakePlayers, Hybrid };

struct ITimeLimitedTournament {
    virtual ~ITimeLimitedTournament() = default;
    virtual std::string Id() const = 0;
    virtual Routine SubmitScore() = 0;
    virtual Routine IncrementProgress(int delta) = 0;
    virtual void SubscribeScoreUpdateHook() = 0;
    virtual void UnsubscribeScoreUpdateHook() = 0;
    virtual void SubscribeProgressCountIncrementHook() = 0;
    virtual void UnsubscribeProgressCountIncrementHook() = 0;
};

// The points collected during one level.
struct ITimeLimitedTournamentScore {
    virtual ~ITimeLimitedTournamentScore() = default;
    virtual int CurrentScore() const = 0;
    virtual int FinalScore() const = 0;  // including all multipliers
    virtual void Add(int amount) = 0;
    virtual void Reset() = 0;
};

struct ITimeLimitedTournamentLeaderboardParams {
    virtual ~ITimeLimitedTournamentLeaderboardParams() = default;
    virtual int MaxEntries() const = 0;           // rows in the standings
    virtual int MaxOtherRealPlayers() const = 0;  // not counting the player
};

struct ITimeLimitedTournamentLevelAttemptsTracker {
    virtual ~ITimeLimitedTournamentLevelAttemptsTracker() = default;
    virtual int CurrentLevelAttempt() const = 0;
};
}  // namespace tournaments
