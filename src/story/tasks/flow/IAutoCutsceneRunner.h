// Plays the scenes of tasks that nobody has to choose: the beginning of the story, and what follows
// other tasks at once.
#pragma once
#include "foundation/fibers/routine.h"

struct IAutoCutsceneRunner {
    virtual ~IAutoCutsceneRunner() = default;
    virtual bool WillRun() const = 0;  // one is due
    virtual Routine Run() = 0;         // all that are; ends at once without any
    virtual void MarkDirty() = 0;      // the next Run looks again, as after any scene of a task
};
