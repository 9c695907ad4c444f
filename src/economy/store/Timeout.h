// A limit on frames. It goes on while game time stands still, and whatever somebody does to the
// date.
#pragma once
#include "foundation/time/clock.h"

class Timeout {
public:
    explicit Timeout(float seconds) : end_(frameClock.unscaledTime + seconds) {}
    bool TimedOut() const { return frameClock.unscaledTime >= end_; }

private:
    double end_;
};
