/*
 * Runs animations as tasks that pass eased progress to a callback once per step. A path is a chain
 * of such animations on one value, and latestAnimation tells it whether it's still in charge.
 */
#include "ViewAnimation.h"

#include "TileMatchAnimationCurve.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/log.h"
#include "foundation/time/clock.h"

namespace tiles {
static Routine Animate(float seconds, TileMatchAnimationCurve curve,
                       std::function<void(float)> onUpdate) {
    // The loop stops before the end, so the last value is sent separately. With 0 seconds, that is
    // the only update, and nothing is divided by zero.
    for (float time = 0; time < seconds; time += frameClock.step) {
        onUpdate(curve(time / seconds));
        co_yield NextStep;
    }
    onUpdate(curve(1));
}

Task TileMatchViewAnimationHelper::Animated(float seconds, std::string_view easing,
                                            std::function<void(float)> onUpdate) {
    return tasks_.Start(Animate(seconds, TileMatchAnimationCurve::GetAnimationWithName(easing),
                                std::move(onUpdate)));
}

Task TileMatchViewAnimationHelper::DoPath(AnimatedValue<Vector3>& place, std::vector<Vector3> path,
                                          float seconds, std::string_view easing) {
    if (path.size() < 2)
        Log::Warning(LogCategory{"TileMatch"}, "Path must have at least 2 points.");
    else
        tasks_.Start(AnimateAlongPath(&place, std::move(path), seconds, std::string(easing)));
    return tasks_.Start(FiberHelper::Wait(seconds));
}

Routine TileMatchViewAnimationHelper::AnimateAlongPath(AnimatedValue<Vector3>* place,
                                                       std::vector<Vector3> path, float seconds,
                                                       std::string easing) {
    int lead = place->latestAnimation;
    for (std::size_t i = 1; i < path.size() && place->latestAnimation == lead; ++i) {
        place->Set(path[i - 1]);
        const Task part = StartAnimation(*place, path[i], seconds, easing);
        // Set and StartAnimation both raise the number, so it's read again here. If something else
        // raises it during the wait, the remaining points are dropped.
        lead = place->latestAnimation;
        co_yield WaitFor(part);
    }
}
}  // namespace tiles
