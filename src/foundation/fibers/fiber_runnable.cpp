#include "fiber_runnable.h"

Routine Run(std::shared_ptr<IFiberRunnable> runnable) {
    Routine body = runnable->Run();
    co_yield OnExit([runnable] { runnable->OnExit(); });  // not on the body, which may set its own
    co_yield NextStep;
    co_yield std::move(body);
}
