// The moments of a run that modules start their work at.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

struct IApplicationLifeCycleEvents {
    virtual ~IApplicationLifeCycleEvents() = default;

    Event<>
        ApplicationWillEnterForeground;  // the player comes back; never before boot has completed
    Event<> BootCompleted;  // once, with the main flow on the stack; who comes later isn't called

    virtual void BootWasCompleted() = 0;
    // For what the player is asked before that: a start that ends there isn't a broken one.
    virtual Routine WaitForPlayer(Routine question) { return question; }
    virtual bool DidCompleteBootstrappingPreviousSession() const = 0;
};
