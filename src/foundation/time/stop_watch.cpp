/*
 * Each End subtracts the same start_ from a new RealTime() and multiplies by 1000, so repeated
 * calls log totals, not laps.
 */
#include "stop_watch.h"

#include "clock.h"
#include "foundation/log/log.h"

KorvaneStopWatch KorvaneStopWatch::StartNew(const std::string& name) {
    KorvaneStopWatch watch;
    watch.name_ = "StopWatch: " + name;
    watch.start_ = RealTime();
    return watch;
}

void KorvaneStopWatch::End() {
    constexpr LogCategory category{"Foundation"};
    Log::Info(category, "{0} {1}", name_, (RealTime() - start_) * 1000);
}
