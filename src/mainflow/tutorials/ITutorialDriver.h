// Controls one kind of tutorial for developer commands: those in levels, or those on views.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>

struct ITutorialDriver {
    virtual ~ITutorialDriver() = default;

    virtual Routine Enable(bool areOn) = 0;  // ends when a suitable one has had its chance to start
    virtual std::string Report() const = 0;  // its two lines of Tutorials.Print
    virtual bool IsRunning() const = 0;

    // Does what the running tutorial asks for until it has ended, and prints a line for each step.
    // The problem is one sentence that names the step; empty if there was none.
    virtual Routine Follow(EnumeratorResult<std::string> problem) = 0;
};

struct IViewTutorialDriver : ITutorialDriver {};
struct ILevelTutorialDriver : ITutorialDriver {};
