// The clock for dates. Frames have their own, see clock.h.
#pragma once
#include "date.h"

struct IKorvaneDateTime {
    virtual ~IKorvaneDateTime() = default;
    virtual DateTime UtcNow() const = 0;
};

// The machine's clock, or what replaces it.
struct KorvaneDateTime : IKorvaneDateTime {
    DateTime UtcNow() const override { return DateTime::UtcNow(); }
};

// While this exists, the whole program takes the date from another clock.
class CalendarClockOverride {
public:
    explicit CalendarClockOverride(const IKorvaneDateTime& clock);
    ~CalendarClockOverride();
    CalendarClockOverride(const CalendarClockOverride&) = delete;

private:
    const IKorvaneDateTime* previous_;
};

// How far the date is ahead of that clock, in all threads: to try out things that take days.
struct CalendarOffset {
    static TimeSpan Get();
    static void Set(TimeSpan ahead);
};
