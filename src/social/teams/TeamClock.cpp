/*
 * Keeps the time for teams by correcting the machine's clock with an offset from the service's
 * time. Returning to the foreground freezes it, and the service's next time sets the offset and
 * lets it run again.
 */
#include "TeamClock.h"

#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/requests/ICloudResponseEvents.h"
#include "foundation/time/clock.h"

namespace teams {
double ITime::GetSecondsSinceSessionStart() { return frameClock.unscaledTime; }

Time::Time(ICloudResponseEvents& cloudResponseEvents,
           IApplicationLifeCycleEvents& applicationLifeCycleEvents)
    : serverTimeUpdated_(cloudResponseEvents.ServerTimeUpdated.Connect(
          [this](std::int64_t seconds) { OnServerTimeUpdated(seconds); })),
      willEnterForeground_(applicationLifeCycleEvents.ApplicationWillEnterForeground.Connect(
          [this] { PauseTime(); })) {}

DateTime Time::GetCurrentTime() {
    // With an offset of 30, a machine at 12:00:50 gives 12:00:20. While paused, the result of the
    // last call before the pause is repeated.
    if (!isPaused_) lastKnownTime_ = DateTime::UtcNow() - TimeSpan::FromSeconds(double(offset_));
    return lastKnownTime_;
}

void Time::OnServerTimeUpdated(std::int64_t serverTimeInSeconds) {
    const DateTime serverTime =
        DateTime::On(1970, 1, 1) + TimeSpan::FromSeconds(double(serverTimeInSeconds));
    OffsetTime((DateTime::UtcNow() - serverTime).Seconds());
    // Comes after the new offset is set, so the clock never runs on with the old one.
    ResumeTime();
}
}  // namespace teams
