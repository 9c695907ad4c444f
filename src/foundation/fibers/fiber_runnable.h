// Something whose work is a routine, such as a flow.
#pragma once
#include "routine.h"

#include <memory>

struct IFiberRunnable {
    virtual ~IFiberRunnable() = default;
    virtual Routine Run() = 0;
    virtual void OnExit() {}  // Run has ended, however

protected:
    // So that Run can yield an exit handler as any routine does.
    static On OnExit(std::function<void()> call) { return ::OnExit(std::move(call)); }
};

// co_yield Run(flow): its body begins in the next step. Inside a runnable it is ::Run(flow).
Routine Run(std::shared_ptr<IFiberRunnable> runnable);
