// A time limit for loops over frames. It keeps running while the game is paused, and changes of the
// system's date don't affect it.
#pragma once
#include "foundation/time/clock.h"

class Timeout {
public:
    explicit Timeout(float seconds) : end_(frameClock.unscaledTime + seconds) {}
    bool TimedOut() const { return frameClock.unscaledTime >= end_; }

private:
    double end_;
};
