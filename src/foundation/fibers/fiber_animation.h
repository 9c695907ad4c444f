// Changes a value over time.
#pragma once
#include "foundation/values/curve.h"
#include "routine.h"

enum class ClampDeltaTime : bool { No, Yes };  // Yes: a frame adds 0.0333 s at most

namespace FiberAnimation {
// Calls set with the progress from 0 to 1, or with the curve's value from time 0 to its last key.
// The first call is made at once, and the last one always gets the end value. If seconds is 0, it
// takes as long as the curve, or 0.25 s without one.
Routine Animate(float seconds, Curve curve, std::function<void(float)> set,
                ClampDeltaTime clamp = ClampDeltaTime::No);
Routine Animate(float seconds, std::function<void(float)> set);

// Makes the next animation that starts run to its end within its first step.
inline bool FastForwardNextAnimation = false;
}  // namespace FiberAnimation
