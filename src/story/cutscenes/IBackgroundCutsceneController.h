// The scene that goes on in a place while nobody plays another one: people at work, a cat.
#pragma once
#include "foundation/fibers/routine.h"

struct IBackgroundCutsceneController {
    virtual ~IBackgroundCutsceneController() = default;
    virtual Routine Stop() = 0;
};
