// An owner's group of fibers: started, stepped and ended together.
#pragma once
#include "fiber.h"
#include "fiber_ctrl.h"

#include <memory>

class FiberRunner {
public:
    explicit FiberRunner(FiberBucket bucket = FiberBucket::Update);
    FiberRunner(const FiberRunner&) = delete;
    ~FiberRunner();

    // Forgets the fibers that have ended first, so that a fiber behind them may miss the present
    // Step: the order in which boards act rests on it.
    void Run(Routine code, StepOnce stepOnce = StepOnce::No,
             std::source_location startedAt = std::source_location::current());
    // Steps each fiber once, also those that are started meanwhile.
    void Step();
    bool IsDone() const;
    // Ends every fiber. What their exit handlers start here runs on.
    void Terminate();

private:
    FiberBucket bucket_;
    std::shared_ptr<std::vector<Fiber>> fibers_;  // shared with a Step in which the runner goes
};
