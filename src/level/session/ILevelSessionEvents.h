// What happens in a visit to a level. An attempt that was played raises SessionStarted,
// AttemptStarted, any number of Continue, FinalResult, RewardsGiven if it was won, and
// SessionEnded. Who leaves before raises SessionStarted and AbandonedPreAttempt, or only the first
// if no life was there.
#pragma once
#include "foundation/events/event.h"

struct ILevelSessionData;

struct ILevelSessionEvents {
    virtual ~ILevelSessionEvents() = default;
    Event<const ILevelSessionData&> SessionStarted;  // the board is there
    Event<const ILevelSessionData&> AbandonedPreAttempt;
    Event<const ILevelSessionData&> AttemptStarted;  // the life is taken
    Event<const ILevelSessionData&> Continue;        // its moves are added
    Event<const ILevelSessionData&> FinalResult;     // before progress and rewards
    Event<const ILevelSessionData&> RewardsGiven;    // a won level has paid, in the same frame
    Event<const ILevelSessionData&> SessionEnded;
    Event<> LevelWillGo;  // the board and all else, however the visit ends: also with the program
};
