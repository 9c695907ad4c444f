// Numbers for days and hours, times in seconds, and dates in words.
#pragma once
#include "date.h"

#include <expected>

namespace DateHelper {
inline const DateTime DefaultTime = DateTime::On(2000, 1, 1);

// Days and hours since the start of 2014, in local time.
int GetDayID();
int GetDayIDFromDate(DateTime date);
DateTime DateTimeFromDayId(int dayId);
int GetHourID();

int DifferenceInDays(DateTime from, DateTime to, bool absolute);

// Seconds since the start of 1970, in universal time.
DateTime GetDateTimeFromUnixTimestamp(std::int64_t timestamp);
double GetUnixTimestampFromDateTime(DateTime date);  // rounded down
std::int64_t UnixNow();

// Returns the earliest possible date if the text doesn't fit the pattern.
DateTime GetDateTimeFromString(std::string_view text, std::string_view pattern);

// Accepts any separators in place of the pattern's.
std::expected<DateTime, std::string> ParseDateTimeCultureSafe(std::string_view text,
                                                              std::string_view pattern);
}  // namespace DateHelper

namespace DateTimeExtensions {
// Seconds since the start of 1970. A local date isn't converted to universal time first.
double ToUtcEpoch(DateTime date);
}  // namespace DateTimeExtensions

namespace PrettyDate {
// "2 hours ago"; empty if the date is 31 or more days ago, or a day or more in the future.
std::optional<std::string> GetPrettyDate(DateTime date);
}  // namespace PrettyDate

// For events that can be joined for some time from their start date. Durations are in seconds; the
// date is "2023-05-07".
namespace JoinableEventHelper {
bool JoinWindowOpen(int joinWindowDuration, std::string_view startDate);

// What is left of the player's own time, or of the event if that ends earlier. Negative once the
// time is up.
int SecondsLeft(DateTime joined, int eventDuration, int maxPlayTime, std::string_view startDate);
}  // namespace JoinableEventHelper
