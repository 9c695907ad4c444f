// Warns testers if this machine's clock and the service's differ, for example while they are trying
// out dates.
#pragma once
#include "cloud/requests/ICloudResponseEvents.h"
#include "foundation/time/date.h"

#include <memory>

class TimeChecker {
public:
    explicit TimeChecker(ICloudResponseEvents& cloudResponseEvents);

    // Passes the service's time, and by how many milliseconds this machine is ahead of it. Raised
    // with each answer while the clocks differ by more than a minute.
    Event<DateTime, std::int64_t> OffsetDetected;
    Event<> OffsetStopped;

private:
    void HandleOffset(std::int64_t serverTick);

    std::int64_t timeOffsetMilliseconds_ = 0;
    Connection serverTimeUpdated_;
};

// Shows the difference as it was when it was first noticed.
class TimeTravelView {
public:
    explicit TimeTravelView(TimeChecker& timeChecker);

    bool IsShown() const { return label_ != nullptr; }
    static std::string TextFor(DateTime serverDateTime, std::int64_t offsetInMilliseconds);

private:
    std::shared_ptr<void> label_;
    Connection detected_, stopped_;
};

struct DebuggingToolsSystem {
    explicit DebuggingToolsSystem(ICloudResponseEvents& events) : timeChecker(events) {}

    TimeChecker timeChecker;
    TimeTravelView timeTravelView{timeChecker};
};
