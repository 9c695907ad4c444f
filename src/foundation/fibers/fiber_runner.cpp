#include "fiber_runner.h"

#include "fiber_stack.h"

#include <algorithm>

FiberRunner::FiberRunner(FiberBucket bucket)
    : bucket_(bucket), fibers_(std::make_shared<std::vector<Fiber>>()) {}

FiberRunner::~FiberRunner() { const auto ending = std::exchange(*fibers_, {}); }

void FiberRunner::Run(Routine code, StepOnce stepOnce, std::source_location startedAt) {
    std::erase_if(*fibers_, [](const Fiber& fiber) { return fiber.IsTerminated(); });
    Fiber& fiber = fibers_->emplace_back(bucket_);
    const Fiber::Stack::Kept stack(fiber.stack_);  // its first step may change the list
    fiber.Start(std::move(code), startedAt);
    if (stepOnce == StepOnce::Yes) stack->Step();
}

void FiberRunner::Step() {
    const auto fibers = fibers_;
    for (std::size_t i = 0; i < fibers->size(); ++i) (*fibers)[i].Step();
}

bool FiberRunner::IsDone() const { return std::ranges::all_of(*fibers_, &Fiber::IsTerminated); }

void FiberRunner::Terminate() {
    auto ending = std::exchange(*fibers_, {});
    TerminateFibers(ending);
}
