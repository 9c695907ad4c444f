// Plays the scenes of automatic tasks, at the beginning of an episode and right after other tasks.
#pragma once
#include "foundation/fibers/routine.h"

struct IAutoCutsceneRunner {
    virtual ~IAutoCutsceneRunner() = default;
    virtual bool WillRun() const = 0;  // true if a scene is due
    virtual Routine Run() = 0;         // plays the scenes that are due, if any
    // Makes the next Run look for due scenes again. Happens by itself after each task that was
    // played.
    virtual void MarkDirty() = 0;
};
