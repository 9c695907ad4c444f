// Short tournaments that are joined at any moment while a feature is on: from then on a clock runs,
// and all that is won in levels counts. Here is what one of them gives to the framework.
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

// What is collected during one level.
struct ITimeLimitedTournamentScore {
    virtual ~ITimeLimitedTournamentScore() = default;
    virtual int CurrentScore() const = 0;
    virtual int FinalScore() const = 0;  // with all that multiplies it
    virtual void Add(int amount) = 0;
    virtual void Reset() = 0;
};

struct ITimeLimitedTournamentLeaderboardParams {
    virtual ~ITimeLimitedTournamentLeaderboardParams() = default;
    virtual int MaxEntries() const = 0;           // rows on the board
    virtual int MaxOtherRealPlayers() const = 0;  // besides the player
};

struct ITimeLimitedTournamentLevelAttemptsTracker {
    virtual ~ITimeLimitedTournamentLevelAttemptsTracker() = default;
    virtual int CurrentLevelAttempt() const = 0;
};
}  // namespace tournaments
