// A date that only changes when the test sets it, and a time zone for tests that need one.
#pragma once
#include "foundation/time/calendar_clock.h"

#include <cstdlib>
#include <ctime>

struct FakeCalendar : IKorvaneDateTime {
    explicit FakeCalendar(DateTime utc) : now(utc), replaced_(*this) {
        now.kind = DateTime::Kind::Utc;
    }
    DateTime UtcNow() const override { return now; }

    DateTime now;

private:
    CalendarClockOverride replaced_;
};

// Takes complete rules ("CET-1CEST,M3.5.0,M10.5.0/3"), because a machine may not know time zones by
// name.
class TimeZone {
public:
    explicit TimeZone(const char* rules) {
        setenv("TZ", rules, 1);
        tzset();
    }
    ~TimeZone() {
        unsetenv("TZ");
        tzset();
    }
    TimeZone(const TimeZone&) = delete;
};
