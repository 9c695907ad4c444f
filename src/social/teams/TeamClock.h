// The clock for requests for help. Once the service has answered, it has the service's time, even
// if the machine's clock is wrong. When the player returns to the game, it stops until the service
// has sent its time again.
#pragma once
#include "foundation/events/event.h"
#include "foundation/time/date.h"

struct IApplicationLifeCycleEvents;
struct ICloudResponseEvents;

namespace teams {
struct ITime {
    virtual ~ITime() = default;
    virtual DateTime GetCurrentTime() = 0;
    static double GetSecondsSinceSessionStart();  // in real time
};

class Time final : public ITime {
public:
    Time(ICloudResponseEvents& cloudResponseEvents,
         IApplicationLifeCycleEvents& applicationLifeCycleEvents);

    DateTime GetCurrentTime() override;
    void OffsetTime(std::int64_t offsetInSeconds) { offset_ = offsetInSeconds; }
    void PauseTime() { isPaused_ = true; }
    void ResumeTime() { isPaused_ = false; }

private:
    void OnServerTimeUpdated(std::int64_t serverTimeInSeconds);

    std::int64_t offset_ = 0;  // seconds by which the machine's clock is ahead
    bool isPaused_ = false;
    DateTime lastKnownTime_ = DateTime::UtcNow();
    const Connection serverTimeUpdated_, willEnterForeground_;
};
}  // namespace teams
