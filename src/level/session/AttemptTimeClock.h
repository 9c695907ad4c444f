// How long an attempt has been played, by the calendar. It lies in the session's data.
#pragma once
#include "foundation/time/date.h"

class AttemptTimeClock {
public:
    void StartAttemptTimeClock() { started_ = DateTime::UtcNow(); }
    int GetSecondsPlayed() const {
        return started_ ? int((DateTime::UtcNow() - *started_).Seconds()) : 0;
    }

private:
    std::optional<DateTime> started_;
};
