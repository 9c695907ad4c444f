#include "calendar_clock.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cmath>
#include <ctime>
#include <limits>

namespace {
constexpr std::int64_t ticksPerSecond = TimeSpan::ticksPerSecond;
constexpr std::int64_t lastTick = 3'652'059 * 86400ll * ticksPerSecond - 1;  // of the year 9999
constexpr std::int64_t unixStart = 719'162 * 86400ll;                        // seconds

std::atomic<const IKorvaneDateTime*> clockOverride = nullptr;
std::atomic<std::int64_t> ticksAhead = 0;

DateTime ClockTime() {
    if (const IKorvaneDateTime* const clock = clockOverride) return clock->UtcNow();
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, ticksPerSecond>>;
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return {unixStart * ticksPerSecond + std::chrono::duration_cast<Ticks>(now).count(),
            DateTime::Kind::Utc};
}
}  // namespace

TimeSpan TimeSpan::FromSeconds(double seconds) {
    constexpr double longest = double(std::numeric_limits<std::int64_t>::max() / ticksPerSecond);
    if (std::isnan(seconds)) return {};
    double whole = 0;
    const double part = std::modf(std::clamp(seconds, -longest, longest), &whole);
    return {std::int64_t(whole) * ticksPerSecond + std::llround(part * ticksPerSecond)};
}

DateTime DateTime::On(int year, int month, int day, int hour, int minute, int second, Kind kind) {
    const std::chrono::sys_days date = std::chrono::year(year) / month / day;
    const std::int64_t days = date.time_since_epoch().count();
    const std::int64_t seconds = unixStart + days * 86400 + hour * 3600 + minute * 60 + second;
    return {seconds * ticksPerSecond, kind};
}

DateTime DateTime::UtcNow() { return ClockTime() + CalendarOffset::Get(); }

DateTime DateTime::Now() { return UtcNow().ToLocal(); }

DateTime DateTime::ToLocal() const {
    if (kind == Kind::Local) return *this;
    const std::time_t seconds = ticks / ticksPerSecond - unixStart;
    std::tm wall{};
    localtime_r(&seconds, &wall);
    const DateTime local = *this + TimeSpan{wall.tm_gmtoff * ticksPerSecond};
    return {local.ticks, Kind::Local, std::int8_t(wall.tm_isdst)};
}

DateTime DateTime::ToUtc() const {
    if (kind == Kind::Utc) return *this;
    const std::time_t shown = ticks / ticksPerSecond - unixStart;
    std::tm wall{};
    gmtime_r(&shown, &wall);
    wall.tm_isdst = isDaylightSaving;
    const DateTime utc = *this + TimeSpan{(std::mktime(&wall) - shown) * ticksPerSecond};
    return {utc.ticks, Kind::Utc};
}

DateTime operator+(DateTime date, TimeSpan span) {
    std::int64_t ticks = 0;
    if (__builtin_add_overflow(date.ticks, span.ticks, &ticks))
        ticks = span.ticks < 0 ? 0 : lastTick;
    return {std::clamp<std::int64_t>(ticks, 0, lastTick), date.kind};
}

CalendarClockOverride::CalendarClockOverride(const IKorvaneDateTime& clock)
    : previous_(clockOverride.exchange(&clock)) {}

CalendarClockOverride::~CalendarClockOverride() { clockOverride = previous_; }

TimeSpan CalendarOffset::Get() { return {ticksAhead}; }
void CalendarOffset::Set(TimeSpan ahead) { ticksAhead = ahead.ticks; }
