// Plays the scenes of automatic tasks, at the beginning of the story and right after other tasks.
#pragma once
#include "foundation/fibers/routine.h"

struct IAutoCutsceneRunner {
    virtual ~IAutoCutsceneRunner() = default;
    virtual bool WillRun() const = 0;  // true if a scene is due
    virtual Routine Run() = 0;         // plays all that are due; ends at once if there are none
    // Makes the next Run check again. This also happens after each task's scene.
    virtual void MarkDirty() = 0;
};
