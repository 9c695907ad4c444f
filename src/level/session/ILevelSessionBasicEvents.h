// Events that only pass the kind of level that was won or lost: enough for features that count
// wins. Listeners run during FinalResult, so what they grant is multiplied like the level's own
// rewards.
#pragma once
#include "foundation/events/event.h"

class LevelPlayingContext;

struct ILevelSessionBasicEvents {
    virtual ~ILevelSessionBasicEvents() = default;
    Event<const LevelPlayingContext&> OnLevelWon;
    Event<const LevelPlayingContext&> OnLevelLost;  // also if the player gave up
};
