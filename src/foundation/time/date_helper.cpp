#include "date_helper.h"

#include "foundation/text/format.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {
const DateTime referenceTime = DateTime::On(2014, 1, 1, 0, 0, 0, DateTime::Kind::Local);
const DateTime epoch = DateTime::On(1970, 1, 1, 0, 0, 0, DateTime::Kind::Utc);

bool IsDigit(char c) { return c >= '0' && c <= '9'; }
}  // namespace

int DateHelper::GetDayID() { return GetDayIDFromDate(DateTime::Now()); }

int DateHelper::GetDayIDFromDate(DateTime date) { return (date - referenceTime).Days(); }

DateTime DateHelper::DateTimeFromDayId(int dayId) {
    return referenceTime + TimeSpan::FromDays(dayId);
}

int DateHelper::GetHourID() { return int((DateTime::Now() - referenceTime).Seconds() / 3600); }

int DateHelper::DifferenceInDays(DateTime from, DateTime to, bool absolute) {
    const int days = (to - from).Days();
    return absolute ? std::abs(days) : days;
}

DateTime DateHelper::GetDateTimeFromUnixTimestamp(std::int64_t timestamp) {
    return epoch + TimeSpan::FromSeconds(double(timestamp));
}

double DateHelper::GetUnixTimestampFromDateTime(DateTime date) {
    return std::floor(DateTimeExtensions::ToUtcEpoch(date.ToUtc()));
}

std::int64_t DateHelper::UnixNow() { return (DateTime::UtcNow() - epoch).Seconds(); }

DateTime DateHelper::GetDateTimeFromString(std::string_view text, std::string_view pattern) {
    return ParseDate(text, pattern).value_or(DateTime());
}

std::expected<DateTime, std::string> DateHelper::ParseDateTimeCultureSafe(
    std::string_view text, std::string_view pattern) {
    std::string plainText, plainPattern;  // with "_" for every separator
    std::string_view rest = text;
    for (const char c : pattern) {
        const bool letter = std::string_view("dfFghHKmMstyz").contains(c);
        plainPattern += letter ? c : '_';
        if (!letter) {
            plainText += '_';
            rest = rest.substr(!rest.empty());
        }
        for (; letter && !rest.empty() && IsDigit(rest[0]); rest.remove_prefix(1))
            plainText += rest[0];
    }
    if (const auto date = ParseDate(plainText, plainPattern)) return *date;
    return std::unexpected(Format("\"{0}\" isn't a date in the form \"{1}\"", text, pattern));
}

double DateTimeExtensions::ToUtcEpoch(DateTime date) { return (date - epoch).TotalSeconds(); }

// ui/languages/PassedTime.cpp translates these texts, and crashes if it doesn't know one.
std::optional<std::string> PrettyDate::GetPrettyDate(DateTime date) {
    const TimeSpan span = DateTime::Now() - date;
    const int days = span.Days();
    const std::int64_t seconds = span.Seconds();
    if (days < 0 || days > 30) return {};
    if (days > 7) return Format("{0} weeks ago", (days + 6) / 7);
    if (days == 7) return "1 week ago";
    if (days > 1) return Format("{0} days ago", days);
    if (days == 1) return "yesterday";
    if (seconds >= 7200) return Format("{0} hours ago", seconds / 3600);
    if (seconds >= 3600) return "1 hour ago";
    if (seconds >= 120) return Format("{0} minutes ago", seconds / 60);
    return seconds >= 60 ? "1 minute ago" : "just now";
}

bool JoinableEventHelper::JoinWindowOpen(int joinWindowDuration, std::string_view startDate) {
    const DateTime start = DateHelper::GetDateTimeFromString(startDate, "yyyy-MM-dd");
    const DateTime now = DateTime::UtcNow();
    return now >= start && now <= start + TimeSpan::FromSeconds(joinWindowDuration);
}

int JoinableEventHelper::SecondsLeft(DateTime joined, int eventDuration, int maxPlayTime,
                                     std::string_view startDate) {
    const DateTime eventEnd = DateHelper::GetDateTimeFromString(startDate, "yyyy-MM-dd") +
                              TimeSpan::FromSeconds(eventDuration);
    const DateTime playerEnd = joined + TimeSpan::FromSeconds(maxPlayTime);
    const std::int64_t cut = std::min<std::int64_t>(0, (eventEnd - playerEnd).Seconds());
    const std::int64_t left = maxPlayTime + cut - (DateTime::UtcNow() - joined).Seconds();
    using Int = std::numeric_limits<int>;
    return int(std::clamp<std::int64_t>(left, Int::min(), Int::max()));
}
