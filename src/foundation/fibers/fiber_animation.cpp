#include "fiber_animation.h"

#include "foundation/time/clock.h"

#include <algorithm>
#include <limits>

Routine FiberAnimation::Animate(float seconds, Curve curve, std::function<void(float)> set,
                                ClampDeltaTime clamp) {
    const bool fastForward = std::exchange(FastForwardNextAnimation, false);
    if (seconds <= 0) seconds = curve.Empty() ? 0.25f : curve.Duration();
    for (float time = 0;;) {
        set(curve.Eased(std::clamp(time / seconds, 0.0f, 1.0f)));
        if (time > seconds) co_return;
        const float step = clamp == ClampDeltaTime::Yes ? std::clamp(frameClock.step, 0.0f, 0.0333f)
                                                        : frameClock.step;
        if (!fastForward) {
            time += step;
            co_yield NextStep;
        } else {
            time = step > 0 ? time + step : std::numeric_limits<float>::infinity();
        }
    }
}

Routine FiberAnimation::Animate(float seconds, std::function<void(float)> set) {
    return Animate(seconds, {}, std::move(set));
}
