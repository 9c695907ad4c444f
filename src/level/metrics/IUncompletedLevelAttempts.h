// An attempt that was still running when the game was closed.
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
    // Raised once, after the next start that doesn't follow a crash, unless another attempt has
    // begun since.
    Event<const UncompletedLevelAttempt&> FoundUncompletedLevelAttempt;
};
