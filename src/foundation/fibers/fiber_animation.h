// Changes a value over time.
#pragma once
#include "foundation/values/curve.h"
#include "routine.h"

enum class ClampDeltaTime : bool { No, Yes };  // a long frame then moves it by 0.0333 s at most

namespace FiberAnimation {
// Calls set with the progress from 0 to 1, or with the curve's value from its start to its last
// key. The first call comes at once, the last one always gets the end value. Without a duration it
// takes as long as the curve, or 0.25 s.
Routine Animate(float seconds, Curve curve, std::function<void(float)> set,
                ClampDeltaTime clamp = ClampDeltaTime::No);
Routine Animate(float seconds, std::function<void(float)> set);

// The next animation to start runs to its end within its first step.
inline bool FastForwardNextAnimation = false;
}  // namespace FiberAnimation
