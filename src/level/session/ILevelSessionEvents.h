// The events of a level session:
// - If an attempt is played: SessionStarted, AttemptStarted, any number of Continue, FinalResult,
//   RewardsGiven if it was won, SessionEnded.
// - If the player leaves before the attempt: SessionStarted, AbandonedPreAttempt.
// - If the player has no life, and doesn't get one: SessionStarted.
// Every session ends with LevelWillBeDestroyed.
#pragma once
#include "foundation/events/event.h"

struct ILevelSessionData;

struct ILevelSessionEvents {
    virtual ~ILevelSessionEvents() = default;
    Event<const ILevelSessionData&> SessionStarted;  // the board has been built
    Event<const ILevelSessionData&> AbandonedPreAttempt;
    Event<const ILevelSessionData&> AttemptStarted;  // the life has been taken
    Event<const ILevelSessionData&> Continue;        // the extra moves have been added
    Event<const ILevelSessionData&> FinalResult;     // before progress and rewards change
    Event<const ILevelSessionData&> RewardsGiven;    // raised in the frame in which a win has paid
    Event<const ILevelSessionData&> SessionEnded;
    // The board and the session's data are about to be destroyed. Always raised, even if the
    // game quits.
    Event<> LevelWillBeDestroyed;
};
