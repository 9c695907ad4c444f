// Moments on the calendar, and the time between two of them.
#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

struct TimeSpan {
    static constexpr std::int64_t ticksPerSecond = 10'000'000;

    std::int64_t ticks = 0;  // of 100 ns

    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

    constexpr double TotalSeconds() const { return double(ticks) / ticksPerSecond; }
    // Whole seconds and days, rounded towards zero.
    constexpr std::int64_t Seconds() const { return ticks / ticksPerSecond; }
    constexpr int Days() const { return int(Seconds() / 86400); }

    auto operator<=>(const TimeSpan&) const = default;
};

// A date and time: ticks since the start of the year 1, up to the end of 9999, and which clock
// showed them. Dates are compared and subtracted by their ticks alone, whatever their kinds.
struct DateTime {
    enum class Kind : std::uint8_t { Unspecified, Utc, Local };

    std::int64_t ticks = 0;
    Kind kind = Kind::Unspecified;
    // Distinguishes the hour that occurs twice in autumn. -1: unknown.
    std::int8_t isDaylightSaving = -1;

    static DateTime On(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
                       Kind kind = Kind::Unspecified);
    static DateTime UtcNow();  // by the calendar clock
    static DateTime Now();     // UtcNow in local time

    // Converts between clocks. Unspecified dates count as local in ToUtc, and as UTC in ToLocal.
    DateTime ToUtc() const;
    DateTime ToLocal() const;

    // The result stays between the years 1 and 9999.
    friend DateTime operator+(DateTime date, TimeSpan span);
    friend DateTime operator-(DateTime date, TimeSpan span) { return date + TimeSpan{-span.ticks}; }
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return {a.ticks - b.ticks}; }
    friend constexpr bool operator==(DateTime a, DateTime b) { return a.ticks == b.ticks; }
    friend constexpr auto operator<=>(DateTime a, DateTime b) { return a.ticks <=> b.ticks; }
};

// "05/07/2023 14:02:09", the format of dates in documents. It doesn't contain the kind: if you save
// a UTC date and read it again, it's Unspecified, and ToUtc would shift it by the time zone.
std::string ToText(DateTime date);

// Reads that format, and those that services use: "2023-05-07T14:02:09.123Z". A date with a time
// zone is converted to local time.
bool FromText(std::string_view text, DateTime& date);

// With a pattern such as "yyyy-MM-dd HH:mm:ss" or "dddd, dd MMMM yyyy". Names are in English; text
// in quotes is taken literally.
std::string ToText(DateTime date, std::string_view pattern);
std::optional<DateTime> ParseDate(std::string_view text, std::string_view pattern);
