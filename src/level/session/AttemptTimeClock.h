// Measures how long an attempt has lasted in real time, pauses included. Part of the
// session's data.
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
