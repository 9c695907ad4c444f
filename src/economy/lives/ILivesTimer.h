// The times of lives, for those who only show them.
#pragma once

struct ILivesTimer {
    virtual ~ILivesTimer() = default;
    virtual bool HasInfiniteLives() const = 0;
    virtual int TimeLeftForInfiniteLives() const = 0;  // seconds
    virtual int RegenerationTimeLeft() const = 0;      // until the next life, 0 when none comes
};
