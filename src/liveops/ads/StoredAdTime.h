// When something about ads has happened last, as preferences hold it. A clock that was put back
// would leave it in the future, and nothing would be shown until then: so it becomes the present
// time.
#pragma once
#include "foundation/time/date.h"

namespace StoredAdTime {
inline constexpr std::string_view DATETIME_FORMAT = "yyyy-MM-dd HH:mm:ss";  // universal time

inline std::string Write(DateTime time) { return ToText(time, DATETIME_FORMAT); }
inline DateTime Read(std::string_view text) {  // the smallest date when there is none
    return ParseDate(text, DATETIME_FORMAT).value_or(DateTime());
}
inline bool IsSameDay(DateTime one, DateTime other) {
    constexpr std::int64_t day = 86'400 * TimeSpan::ticksPerSecond;
    return one.ticks / day == other.ticks / day;
}
}  // namespace StoredAdTime
