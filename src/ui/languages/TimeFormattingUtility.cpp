/*
 * Writes a time span as a few units with translated letters. ShortTime splits the span and joins
 * the units it's told to add, while the three functions differ only in which units they choose.
 * The units must be added from the largest down, as they're appended in the order of the calls.
 */
#include "TimeFormattingUtility.h"

#include "L.h"

namespace {
// Builds the text unit by unit, from the largest one down.
class ShortTime {
public:
    // Each part is what the larger units leave over: 93784 seconds are 1 day, 2 hours, 3 minutes
    // and 4 seconds.
    explicit ShortTime(TimeSpan time)
        : days(time.Days()),
          hours(int(time.Seconds() / 3600 % 24)),
          minutes(int(time.Seconds() / 60 % 60)),
          seconds(int(time.Seconds() % 60)) {}

    const int days, hours, minutes, seconds;  // below 0 for a negative time

    void AddDays() { Add(days, L::Get("d")); }
    void AddHours() { Add(hours, L::Get("h")); }
    void AddMinutes() { Add(minutes, L::Get("m")); }
    void AddSeconds() { Add(seconds, L::Get("s")); }

    // If no unit was added, the text would be empty, so zero seconds stand in.
    std::string Text() const { return text_.empty() ? "0" + L::Get("s") : text_; }

private:
    void Add(int count, const std::string& unit) {
        if (!text_.empty()) text_ += ' ';
        text_ += std::to_string(count) + unit;
    }

    std::string text_;
};
}  // namespace

std::string TimeFormattingUtility::GetShorthandTime(TimeSpan timeSpan) {
    ShortTime time(timeSpan);
    if (time.days >= 1) time.AddDays();
    if (time.hours >= 1) time.AddHours();
    // Below a day, minutes are shown even if they're 0. From a day on, they're left out, but they
    // still decide about the seconds: 1 day and 3 minutes give "1d".
    if (time.days < 1) time.AddMinutes();
    if (time.minutes < 1) time.AddSeconds();
    return time.Text();
}

// Checks every unit before adding it, so a negative time ends up as "0s".
std::string TimeFormattingUtility::GetShorthandTimeWithNoZeroValues(TimeSpan timeSpan) {
    ShortTime time(timeSpan);
    if (time.days >= 1) time.AddDays();
    if (time.hours >= 1) time.AddHours();
    if (time.days < 1 && time.minutes >= 1) time.AddMinutes();
    // Seconds appear only if there are no minutes: 3605 seconds give "1h 5s", 3661 give "1h 1m".
    if (time.minutes < 1 && time.seconds >= 1) time.AddSeconds();
    return time.Text();
}

// Shows the largest unit that isn't 0 and the next one below it, even if that is 0. The rest is
// cut off, not rounded: 93784 seconds give "1d 2h".
std::string TimeFormattingUtility::GetSignificantShorthandTime(TimeSpan timeSpan) {
    ShortTime time(timeSpan);
    if (time.days >= 1) {
        time.AddDays();
        time.AddHours();
    } else if (time.hours >= 1) {
        time.AddHours();
        time.AddMinutes();
    } else if (time.minutes >= 1) {
        time.AddMinutes();
        time.AddSeconds();
    } else if (time.seconds >= 1) {
        time.AddSeconds();
    }
    return time.Text();
}

std::string TimeFormattingUtility::GetShorthandTime(int timeInSeconds) {
    return GetShorthandTime(TimeSpan::FromSeconds(timeInSeconds));
}

std::string TimeFormattingUtility::GetShorthandTimeWithNoZeroValues(int timeInSeconds) {
    return GetShorthandTimeWithNoZeroValues(TimeSpan::FromSeconds(timeInSeconds));
}

std::string TimeFormattingUtility::GetSignificantShorthandTime(int timeInSeconds) {
    return GetSignificantShorthandTime(TimeSpan::FromSeconds(timeInSeconds));
}
