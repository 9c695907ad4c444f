// Pauses the place in which the story happens.
#pragma once
#include "foundation/events/event.h"

struct IPauseController {
    virtual ~IPauseController() = default;
    Event<bool> PauseStateChanged;  // raised by each call of SetPaused

    virtual bool IsPaused() const = 0;
    virtual void SetPaused(bool pause) = 0;  // calls aren't counted: the last one wins
};
