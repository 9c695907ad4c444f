// A group of fibers with one owner, stepped and ended together.
#pragma once
#include "fiber.h"
#include "fiber_ctrl.h"

#include <memory>

class FiberRunner {
public:
    explicit FiberRunner(FiberBucket bucket = FiberBucket::Update);
    FiberRunner(const FiberRunner&) = delete;
    ~FiberRunner();

    // First removes the fibers that have ended, so a fiber after them may miss the current Step.
    // The order in which boards act depends on this.
    void Run(Routine code, StepOnce stepOnce = StepOnce::No,
             std::source_location startedAt = std::source_location::current());
    // Steps each fiber once, including those started meanwhile.
    void Step();
    bool IsDone() const;
    // Ends every fiber. Fibers that their exit handlers start here keep running.
    void Terminate();

private:
    FiberBucket bucket_;
    bool closed_ = false;                         // being destroyed: nothing more starts here
    std::shared_ptr<std::vector<Fiber>> fibers_;  // shared with Step, which may destroy the runner
};
