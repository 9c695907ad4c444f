// Days, hours and seconds that the game counts, and dates as people say them.
#pragma once
#include "date.h"

#include <expected>

namespace DateHelper {
inline const DateTime DefaultTime = DateTime::On(2000, 1, 1);

// Days and hours on the wall since the start of 2014.
int GetDayID();
int GetDayIDFromDate(DateTime date);
DateTime DateTimeFromDayId(int dayId);
int GetHourID();

int DifferenceInDays(DateTime from, DateTime to, bool absolute);

// Seconds since the start of 1970, universal time.
DateTime GetDateTimeFromUnixTimestamp(std::int64_t timestamp);
double GetUnixTimestampFromDateTime(DateTime date);  // whole ones
std::int64_t UnixNow();

// The smallest date for a text of another form.
DateTime GetDateTimeFromString(std::string_view text, std::string_view pattern);

// Takes any separators in the place of the pattern's.
std::expected<DateTime, std::string> ParseDateTimeCultureSafe(std::string_view text,
                                                              std::string_view pattern);
}  // namespace DateHelper

namespace DateTimeExtensions {
// Seconds since the start of 1970 as the date shows it, whatever its kind.
double ToUtcEpoch(DateTime date);
}  // namespace DateTimeExtensions

namespace PrettyDate {
// "2 hours ago"; nothing for more than 30 days and for the future.
std::optional<std::string> GetPrettyDate(DateTime date);
}  // namespace PrettyDate

// For events that can be joined for a while from their first day on, and then last for some time.
// Lengths are in seconds, the day is "2023-05-07".
namespace JoinableEventHelper {
bool JoinWindowOpen(int joinWindowDuration, std::string_view startDate);

// For who joined at that time: what is left of the own time, or of the event if that ends earlier.
// Negative once the time is up.
int SecondsLeft(DateTime joined, int eventDuration, int maxPlayTime, std::string_view startDate);
}  // namespace JoinableEventHelper
