// Routines that combine others, and waits. Each can be yielded only once.
#pragma once
#include "routine.h"

namespace FiberHelper {
using Place = std::source_location;
enum class WaitFlag { None, StopOnMouseDown };

// Runs the routines in parallel. Ends one step after the last of them.
Routine RunParallel(std::vector<Routine> routines, Place startedAt = Place::current());
// Runs the routines one after another, without a step in between.
Routine RunSerial(std::vector<Routine> routines, Place startedAt = Place::current());
// Checks the condition before each step, and ends the routine when it is false.
Routine RunWhile(Routine routine, std::function<bool()> condition,
                 Place startedAt = Place::current());

Routine RunDelayed(float seconds, std::function<void()> action);
Routine RunDelayed(float seconds, Routine routine);

// Game time, starting with the next frame.
Routine Wait(float seconds, WaitFlag flag = WaitFlag::None);
Routine WaitForFrames(int frames, WaitFlag flag = WaitFlag::None);
// Unscaled time, which also passes while game time stands still.
Routine WaitForRealtime(float seconds, WaitFlag flag = WaitFlag::None);

// Waits until done() is true; first checked in the next step.
Waiting WaitUntil(std::function<bool()> done);
// Waits for anything that has an IsDone(), such as a request or a runner.
template <class Pointer> Waiting UntilDone(Pointer operation) {
    return WaitUntil([operation] { return operation->IsDone(); });
}
}  // namespace FiberHelper
