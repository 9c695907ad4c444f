// Raised when a level is won or lost, with the kind of level: enough for features that count wins.
// Listeners run during FinalResult, so what they grant is multiplied like the level's own rewards.
#pragma once
#include "foundation/events/event.h"

class LevelPlayingContext;

struct ILevelSessionBasicEvents {
    virtual ~ILevelSessionBasicEvents() = default;
    Event<const LevelPlayingContext&> OnLevelWon;
    Event<const LevelPlayingContext&> OnLevelLost;  // also if the player gave up
};
