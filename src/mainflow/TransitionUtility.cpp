/*
 * Waits a fixed time, then checks the transition controller once per step until no transition is
 * active or animating, or until three seconds of checking have passed.
 */
#include "TransitionUtility.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "story/cutscenes/ITransitionController.h"

static Routine WaitForTransitions(const ITransitionController* transitions, float wait) {
    constexpr float longest = 3;
    // This wait comes on top of the limit: with a wait of 1, the routine ends after about 4
    // seconds at most.
    co_yield FiberHelper::Wait(wait);
    for (float waited = 0; waited < longest; waited += frameClock.step) {
        if (!transitions->HasActiveTransitionView() && !transitions->IsAnimatingTransition())
            co_return;
        co_yield NextStep;
    }
}

Routine TransitionUtility::WaitForAnyTransition(const ITransitionController& transitionController,
                                                float wait) {
    // Only a pointer is kept, so the controller must outlive the routine.
    return WaitForTransitions(&transitionController, wait);
}
