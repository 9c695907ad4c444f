// The clock that tells the date, which isn't the clock of the game's frames.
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

// While it lives, the whole program reads the date from another clock.
class ReplacedCalendarClock {
public:
    explicit ReplacedCalendarClock(const IKorvaneDateTime& clock);
    ~ReplacedCalendarClock();
    ReplacedCalendarClock(const ReplacedCalendarClock&) = delete;

private:
    const IKorvaneDateTime* outer_;
};

// By how much the date runs ahead of that clock, in all threads: for trying out what takes days.
struct CalendarAhead {
    static TimeSpan Get();
    static void Set(TimeSpan ahead);
};
