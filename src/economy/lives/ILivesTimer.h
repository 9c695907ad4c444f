// Countdowns of lives, for code that only shows them.
#pragma once

struct ILivesTimer {
    virtual ~ILivesTimer() = default;
    virtual bool HasInfiniteLives() const = 0;
    virtual int TimeLeftForInfiniteLives() const = 0;  // seconds
    virtual int RegenerationTimeLeft() const = 0;      // seconds, 0 if no life is due
};
