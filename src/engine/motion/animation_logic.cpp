#include "animation_logic.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

#include <algorithm>

float AnimationContext::DeltaTime() const { return std::min(frameClock.step, 0.05f); }

Routine AnimateCurve(AnimationContext context, float duration, Curve curve,
                     std::function<void(float)> set) {
    if (duration <= 0) duration = curve.Empty() ? 0.25f : curve.Duration();
    for (float elapsed = 0;; elapsed += context.DeltaTime()) {
        // A curve with a single key has no length to divide by.
        const float part = elapsed > 0 ? std::min(elapsed / duration, 1.0f) : 0;
        if (!context.target) co_return;
        set(curve.Eased(part));
        if (elapsed > duration) co_return;
        co_yield NextStep;
    }
}

Routine RunWhileTargetLives(AnimationContext context, Routine logic) {
    return FiberHelper::RunWhile(std::move(logic),
                                 [target = context.target] { return bool(target); });
}
