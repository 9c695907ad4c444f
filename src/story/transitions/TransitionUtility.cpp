/*
 * Waits a fixed time, then checks at every step whether a transition is still open or animating.
 */
#include "TransitionUtility.h"

#include "ITransitionController.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

// With a wait of 0.5, this ends after about 3.5 seconds at the latest, even if a transition stays
// open.
static Routine WaitFor(ITransitionController* transitions, float wait) {
    constexpr float longest = 3;
    co_yield FiberHelper::Wait(wait);
    for (float time = 0; time < longest && (transitions->HasActiveTransitionView() ||
                                            transitions->IsAnimatingTransition());
         time += frameClock.step)
        co_yield NextStep;
}

Routine TransitionUtility::WaitForAnyTransition(ITransitionController& transitionController,
                                                float wait) {
    return WaitFor(&transitionController, wait);
}
