/*
 * Waits frame by frame until Duration has run out or a skip sets isOver.
 */
#include "CoreActions.h"

#include "foundation/time/clock.h"

Routine WaitActionLogic::Run(const WaitActionData& data, ActionRun& run) {
    const Wait& wait = run.State<Wait>();
    for (float left = data.Duration; left > 0 && !wait.isOver; left -= frameClock.step)
        co_yield NextStep;
}
