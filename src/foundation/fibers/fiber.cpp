#include "fiber.h"

#include "fiber_stack.h"
#include "foundation/time/clock.h"

#include <stdexcept>
#include <thread>

Fiber::Fiber(FiberBucket bucket) : stack_(new Stack(bucket, 1)) {}

Fiber::Fiber(Routine main, FiberBucket bucket, Place startedAt) : Fiber(bucket) {
    Start(std::move(main), startedAt);
}

Fiber& Fiber::operator=(Fiber&& other) noexcept {
    const Fiber old(std::move(*this));
    stack_ = std::exchange(other.stack_, nullptr);
    return *this;
}

Fiber::~Fiber() {
    if (!stack_) return;
    stack_->closed = true;
    LogErrors([this] { stack_->End(); });
    stack_->Release();
}

void Fiber::Start(Routine main, Place startedAt) {
    const Stack::Kept stack(stack_);
    stack->End();
    stack->startedAt = startedAt;
    stack->Put(std::move(main));
    if (stack->bucket == FiberBucket::Update && stack->Step()) StepEveryFrame(*stack);
}

void Fiber::Push(Routine sub) {
    const Stack::Kept stack(stack_);
    HandlerCalls calls;
    stack->CallHandler(Hook::Leave, calls);
    calls.ThrowFirst();
    stack->Put(std::move(sub));
    if (stack->bucket == FiberBucket::Update) StepEveryFrame(*stack);
}

void Fiber::GotoState(Routine sub) {
    const Stack::Kept stack(stack_);
    HandlerCalls calls;
    if (stack->top) stack->Pop(false, calls);
    calls.ThrowFirst();
    stack->Put(std::move(sub));
    if (stack->bucket == FiberBucket::Update) StepEveryFrame(*stack);
}

bool Fiber::Step() { return stack_->Step(); }

void Fiber::StepUntilTerminated(double limitInSeconds) {
    const Stack::Kept stack(stack_);
    const double start = RealTime();
    while (stack->Step()) {
        if (RealTime() - start > limitInSeconds)
            throw std::runtime_error("The routine must end within one call, but still waits:\n" +
                                     stack->ToString());
        std::this_thread::yield();  // it may be waiting for a worker thread
    }
}

void Fiber::Terminate() { stack_->End(); }
bool Fiber::IsTerminated() const { return !stack_->top; }
std::string Fiber::ToString() const { return stack_->ToString(); }

namespace {
Routine WaitLoop(float seconds, ClickToFinish click) {
    while (seconds > 0) {
        seconds -= frameClock.step;
        if (click == ClickToFinish::Yes && frameClock.pointerWentDown) co_return;
        co_yield NextStep;
    }
}
}  // namespace

Waiting Fiber::Wait(float seconds, ClickToFinish click) { return {WaitLoop(seconds, click)}; }
