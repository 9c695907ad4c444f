// Whether the place in which the story happens stands still.
#pragma once
#include "foundation/events/event.h"

struct IPauseController {
    virtual ~IPauseController() = default;
    Event<bool> PauseStateChanged;  // with each call, also when it stays as it was

    virtual bool IsPaused() const = 0;
    virtual void SetPaused(bool pause) = 0;  // nobody counts: the last caller decides
};
