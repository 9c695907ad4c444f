// Controls one kind of tutorial for developer commands: those in levels, or those on views.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>

struct ITutorialDriver {
    virtual ~ITutorialDriver() = default;

    // Turns tutorials on or off. After turning on tutorials of views, waits until one has had a
    // chance to start.
    virtual Routine Enable(bool areOn) = 0;
    virtual std::string Report() const = 0;  // its two lines in the output of Tutorials.Print
    virtual bool IsRunning() const = 0;

    // Does what the running tutorial asks for until it has ended, and prints what it does. If a
    // step fails, problem says what went wrong. Otherwise it's empty.
    virtual Routine PlayTutorial(EnumeratorResult<std::string> problem) = 0;
};

struct IViewTutorialDriver : ITutorialDriver {};
struct ILevelTutorialDriver : ITutorialDriver {};
