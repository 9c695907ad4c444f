// Reads and writes times in the preferences, such as that of the last ad. Callers must replace a
// time in the future with the current one. Otherwise, a player whose clock was set back would get
// no ads until that time.
#pragma once
#include "foundation/time/date.h"

namespace StoredAdTime {
inline constexpr std::string_view DATETIME_FORMAT = "yyyy-MM-dd HH:mm:ss";  // UTC

inline std::string Write(DateTime time) { return ToText(time, DATETIME_FORMAT); }
inline DateTime Read(std::string_view text) {  // the earliest possible date if it can't be read
    return ParseDate(text, DATETIME_FORMAT).value_or(DateTime());
}
inline bool IsSameDay(DateTime one, DateTime other) {
    constexpr std::int64_t day = 86'400 * TimeSpan::ticksPerSecond;
    return one.ticks / day == other.ticks / day;
}
}  // namespace StoredAdTime
