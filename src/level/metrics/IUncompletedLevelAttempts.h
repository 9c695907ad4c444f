// An attempt that was going on when the game was closed.
#pragma once
#include "foundation/events/event.h"
#include "foundation/time/date.h"

#include <string>

struct UncompletedLevelAttempt {
    bool consumesNormalLives = false;  // it has cost a life
    std::string levelSessionId;
    int levelHumanNumber = 0;  // as the player sees it
    DateTime levelAttemptTimeStamp;
};

struct IUncompletedLevelAttempts {
    virtual ~IUncompletedLevelAttempts() = default;
    // Once, when the next run has booted; never after a crash.
    Event<const UncompletedLevelAttempt&> FoundUncompletedLevelAttempt;
};
