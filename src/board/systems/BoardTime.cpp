/*
 * Measures time by adding up fixed steps, one per resumption of a routine.
 */
#include "BoardTime.h"

#include "foundation/time/clock.h"

float BoardTime::DeltaTime() { return frameClock.fixedStep; }

Routine BoardTime::Wait(float seconds) {
    // With a step of 0.25, a wait of 1 second yields four times; 0 seconds don't yield at all.
    for (float elapsed = 0; elapsed < seconds; elapsed += DeltaTime()) co_yield NextStep;
}

Routine BoardTime::DoUntilSeconds(float seconds, std::function<void(float)> callback) {
    // For 0 seconds the loop is skipped, so nothing is divided by 0 and there is no callback.
    for (float elapsed = 0; elapsed < seconds; elapsed += DeltaTime()) {
        callback(elapsed / seconds);
        co_yield NextStep;
    }
}
