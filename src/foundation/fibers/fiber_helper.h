// Routines made of others, and waits. Each can be yielded once.
#pragma once
#include "routine.h"

namespace FiberHelper {
using Place = std::source_location;
enum class WaitFlag { None, StopOnMouseDown };

// Side by side. It ends a step after the last of them.
Routine RunParallel(std::vector<Routine> routines, Place startedAt = Place::current());
// One after another, without a step between them.
Routine RunSerial(std::vector<Routine> routines, Place startedAt = Place::current());
// The condition is asked before each step of the routine, which ends with it.
Routine RunWhile(Routine routine, std::function<bool()> condition,
                 Place startedAt = Place::current());

Routine RunDelayed(float seconds, std::function<void()> action);
Routine RunDelayed(float seconds, Routine routine);

// Game time, from the next frame on.
Routine Wait(float seconds, WaitFlag flag = WaitFlag::None);
Routine WaitForFrames(int frames, WaitFlag flag = WaitFlag::None);
// Goes on while the game stands still.
Routine WaitForRealtime(float seconds, WaitFlag flag = WaitFlag::None);

// Ends when done() is true, and looks from the next step on.
Waiting Until(std::function<bool()> done);
}  // namespace FiberHelper

// Waits for anything that answers IsDone: co_yield UntilDone(request).
template <class Operation> Waiting UntilDone(Operation operation) {
    return FiberHelper::Until([operation] { return operation->IsDone(); });
}
