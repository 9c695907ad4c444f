// Something whose work is a routine, such as a flow.
#pragma once
#include "routine.h"

#include <memory>

struct IFiberRunnable {
    virtual ~IFiberRunnable() = default;
    virtual Routine Run() = 0;
    virtual void OnExit() {}  // ::Run calls this when Run() ends, even if early or with an error

protected:
    // Lets Run use co_yield OnExit(…) like any routine, although the member above hides ::OnExit.
    static On OnExit(std::function<void()> call) { return ::OnExit(std::move(call)); }
};

// co_yield Run(flow): the body starts in the next step. Inside a runnable, write ::Run(flow).
Routine Run(std::shared_ptr<IFiberRunnable> runnable);
