// All tests of the whole game and its service begin at this moment, so that the calendar and the
// people of the town do the same in each run. TESTS_BEGIN="2027-02-28 20:00" has them all begin at
// another one.
#pragma once
#include "foundation/time/calendar_clock.h"

#include <chrono>
#include <cstdlib>
#include <stdexcept>

class DayOfTests : IKorvaneDateTime {
public:
    explicit DayOfTests(const char* utc = "2026-12-24 12:00") {
        const char* const chosen = std::getenv("TESTS_BEGIN");
        const auto date = ParseDate(chosen ? chosen : utc, "yyyy-MM-dd HH:mm");
        if (!date) throw std::runtime_error("TESTS_BEGIN isn't a date like 2027-02-28 20:00");
        begin_ = {date->ticks, DateTime::Kind::Utc};
    }

    DateTime UtcNow() const override {
        const std::chrono::duration<double> since = std::chrono::steady_clock::now() - started_;
        return begin_ + TimeSpan::FromSeconds(since.count());
    }

private:
    DateTime begin_;
    const std::chrono::steady_clock::time_point started_ = std::chrono::steady_clock::now();
    const ReplacedCalendarClock replaced_{*this};
};
