// Countdowns by name, in seconds of the calendar clock. They continue while the game is closed.
#pragma once
#include "foundation/events/event.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

struct TimerData;

struct ITimer {
    virtual ~ITimer() = default;
    virtual const std::string& GetIdentifier() const = 0;
    virtual const TimerData& GetData() const = 0;
    virtual void Start(std::int64_t timerDurationInSeconds) = 0;  // from now
    virtual std::int64_t GetTimeStarted() const = 0;              // since the start of 1970
    virtual std::int64_t GetTimePassedInSeconds() const = 0;
    virtual std::int64_t GetTimeLeftInSeconds() const = 0;  // 0 if it's over
    virtual std::int64_t GetDuration() const = 0;
    virtual bool HasExpired() const = 0;
};

struct ITimeTracker {
    virtual ~ITimeTracker() = default;

    // Raised within about a second of the timer's end, or later if the game isn't running then.
    // Never raised before boot has completed. The timer is removed afterwards; listeners may start
    // a new one with the same name.
    Event<ITimer&> TimerExpired;

    virtual bool HasTimer(std::string_view identifier) const = 0;
    virtual std::shared_ptr<ITimer> GetTimer(std::string_view identifier) const = 0;  // or null
    // Replaces a timer with the same name.
    virtual void AddTimer(std::string_view identifier, std::int64_t durationInSeconds) = 0;
    virtual void RemoveTimer(const ITimer& timer) = 0;
};
