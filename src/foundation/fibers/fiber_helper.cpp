#include "fiber_helper.h"

#include "fiber_stack.h"
#include "foundation/time/clock.h"

#include <memory>

namespace {
// Fibers that a routine steps itself. An exit handler ends them, not their destructor, so that
// their own handlers run in the right order even if someone still holds the routine.
using Children = std::shared_ptr<std::vector<Fiber>>;

Children StartChildren(std::vector<Routine> routines, std::source_location startedAt) {
    auto children = std::make_shared<std::vector<Fiber>>();
    for (Routine& routine : routines)
        children->emplace_back(std::move(routine), FiberBucket::Manual, startedAt);
    return children;
}

On EndAtExit(const Children& children) {
    return OnExit([children] { TerminateFibers(*children); });
}

bool IsStopped(FiberHelper::WaitFlag flag) {
    return flag == FiberHelper::WaitFlag::StopOnMouseDown && frameClock.pointerIsHeld;
}

Routine Poll(std::function<bool()> done) {
    do co_yield NextStep;
    while (!done());
}
}  // namespace

Routine FiberHelper::RunParallel(std::vector<Routine> routines, Place startedAt) {
    const Children children = StartChildren(std::move(routines), startedAt);
    co_yield EndAtExit(children);
    for (bool more = true; more;) {
        more = false;
        for (Fiber& child : *children)
            if (child.Step()) more = true;
        co_yield NextStep;
    }
}

Routine FiberHelper::RunSerial(std::vector<Routine> routines, Place startedAt) {
    const Children children = StartChildren(std::move(routines), startedAt);
    co_yield EndAtExit(children);
    for (Fiber& child : *children)
        while (child.Step()) co_yield NextStep;
}

Routine FiberHelper::RunWhile(Routine routine, std::function<bool()> condition, Place startedAt) {
    const Children child = StartChildren({std::move(routine)}, startedAt);
    co_yield EndAtExit(child);
    while (condition() && child->front().Step()) co_yield NextStep;
}

Routine FiberHelper::RunDelayed(float seconds, std::function<void()> action) {
    co_yield Wait(seconds);
    action();
}

Routine FiberHelper::RunDelayed(float seconds, Routine routine) {
    co_yield Wait(seconds);
    co_yield std::move(routine);
}

Routine FiberHelper::Wait(float seconds, WaitFlag flag) {
    while (seconds > 0 && !IsStopped(flag)) {
        co_yield NextStep;
        seconds -= frameClock.step;
    }
}

Routine FiberHelper::WaitForFrames(int frames, WaitFlag flag) {
    for (; frames > 0 && !IsStopped(flag); --frames) co_yield NextStep;
}

Routine FiberHelper::WaitForRealtime(float seconds, WaitFlag flag) {
    const double end = frameClock.unscaledTime + double(seconds);
    while (frameClock.unscaledTime < end && !IsStopped(flag)) co_yield NextStep;
}

Waiting FiberHelper::WaitUntil(std::function<bool()> done) { return {Poll(std::move(done))}; }
