// Won or lost, and in which kind of level: all that features want to know that count wins. It is
// told inside of FinalResult, so what is given there counts as often as the level pays.
#pragma once
#include "foundation/events/event.h"

class LevelPlayingContext;

struct ILevelSessionBasicEvents {
    virtual ~ILevelSessionBasicEvents() = default;
    Event<const LevelPlayingContext&> OnLevelWon;
    Event<const LevelPlayingContext&> OnLevelLost;  // also by giving up
};
