// The time by which requests for help are counted: that of the service, however wrong the machine's
// clock is. From the player's return until the service has told it, it stands still.
#pragma once
#include "foundation/events/event.h"
#include "foundation/time/date.h"

struct IApplicationLifeCycleEvents;
struct ICloudResponseEvents;

namespace teams {
struct ITime {
    virtual ~ITime() = default;
    virtual DateTime GetCurrentTime() = 0;
    static double GetSecondsSinceSessionStart();  // real ones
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

    std::int64_t offset_ = 0;  // by which the machine's clock is ahead
    bool isPaused_ = false;
    DateTime lastKnownTime_ = DateTime::UtcNow();
    const Connection serverTimeUpdated_, willEnterForeground_;
};
}  // namespace teams
