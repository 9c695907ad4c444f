/*
 * Picks at each call between the frame clock and the system's time since boot.
 */
#include "waiting_clock.h"

#include "clock.h"

#include <ctime>

double WaitingClock::Seconds() {
    if (goesByFrames) return frameClock.unscaledTime;
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}
