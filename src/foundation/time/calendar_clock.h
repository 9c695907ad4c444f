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
class ReplacedCalendarClock {
public:
    explicit ReplacedCalendarClock(const IKorvaneDateTime& clock);
    ~ReplacedCalendarClock();
    ReplacedCalendarClock(const ReplacedCalendarClock&) = delete;

private:
    const IKorvaneDateTime* outer_;
};

// How far the date is ahead of that clock, in all threads: to try out things that take days.
struct CalendarOffset {
    static TimeSpan Get();
    static void Set(TimeSpan ahead);
};
