// A clock that starts at the same time in each run, so that the calendar and the people of the town
// do the same. TESTS_BEGIN="2027-02-28 20:00" sets another time, except for tests about a certain
// day:
//
//   const TestDay lastEvening("2026-12-31 23:30");
#pragma once
#include "foundation/time/calendar_clock.h"

#include <chrono>
#include <cstdlib>
#include <stdexcept>

class TestDay : IKorvaneDateTime {
public:
    TestDay() : TestDay(Ordinary()) {}
    explicit TestDay(std::string_view utc) {
        const auto date = ParseDate(utc, "yyyy-MM-dd HH:mm");
        if (!date)
            throw std::runtime_error(std::string(utc) + " isn't a date like 2027-02-28 20:00");
        begin_ = {date->ticks, DateTime::Kind::Utc};
    }

    DateTime UtcNow() const override {
        const std::chrono::duration<double> since = std::chrono::steady_clock::now() - started_;
        return begin_ + TimeSpan::FromSeconds(since.count());
    }

private:
    static std::string_view Ordinary() {
        const char* const chosen = std::getenv("TESTS_BEGIN");
        return chosen ? chosen : "2026-12-24 12:00";
    }

    DateTime begin_;
    const std::chrono::steady_clock::time_point started_ = std::chrono::steady_clock::now();
    const CalendarClockOverride replaced_{*this};
};
