// The moments of a run that modules start their work at.
#pragma once
#include "foundation/events/event.h"

struct IApplicationLifeCycleEvents {
    virtual ~IApplicationLifeCycleEvents() = default;

    Event<>
        ApplicationWillEnterForeground;  // the player comes back; never before boot has completed
    Event<> BootCompleted;  // once, with the main flow on the stack; who comes later isn't called

    virtual void BootWasCompleted() = 0;
    virtual bool DidCompleteBootstrappingPreviousSession() const = 0;
};
