/*
 * Formats numbers and dates by a row of the culture table, and countdowns by fixed rules with
 * translated units. SetCulture only moves a pointer to another row, so options such as the
 * thousand separator survive a change of language. Both number methods turn the value into plain
 * digits first and leave the separators to Group. The methods for durations are static and don't
 * depend on the culture.
 */
#include "StringFormatter.h"

#include "LanguageCode.h"
#include "foundation/text/format.h"
#include "foundation/time/date.h"

#include <algorithm>
#include <charconv>

namespace {
constexpr const char* nonBreakingSpace = "\u00A0";
constexpr std::int64_t hour = 3600, day = 24 * hour;

struct Row {
    LanguageCode code;
    Culture culture;
};

using enum LanguageCode;
// GetCulture falls back to index 0, so the default row must stay first.
constexpr Row cultures[] = {
    {EN, {"en-US", ",", "M/d/yyyy"}},  // default for languages without a row
    {EN_GB, {"en-GB", ",", "dd/MM/yyyy"}},
    {PT_BR, {"pt-BR", ".", "dd/MM/yyyy"}},
    {DA, {"da-DK", ".", "dd-MM-yyyy"}},
    {DE, {"de-DE", ".", "dd.MM.yyyy"}},
    {ES, {"es-ES", ".", "dd/MM/yyyy"}},
    {FR, {"fr-FR", nonBreakingSpace, "dd/MM/yyyy"}},
    {IT, {"it-IT", ".", "dd/MM/yyyy"}},
    {NO, {"nb-NO", nonBreakingSpace, "dd.MM.yyyy"}},
    {PL, {"pl-PL", nonBreakingSpace, "dd.MM.yyyy"}},
    {SV, {"sv-SE", nonBreakingSpace, "yyyy-MM-dd"}},
    {TR, {"tr-TR", ".", "d.MM.yyyy"}},
    {NL, {"nl-NL", ".", "d-M-yyyy"}},
    {JA, {"ja-JP", ",", "yyyy/MM/dd"}},
    {ZH_HANS, {"zh-CN", ",", "yyyy/M/d"}},
};

// Pads but never cuts: 5 becomes "05", and 123 stays "123".
std::string TwoDigits(std::int64_t value) {
    return (value < 10 ? "0" : "") + std::to_string(value);
}

bool IsFlagSet(TimeFormatOptions options, TimeFormatOptions flag) {
    return (int(options) & int(flag)) == int(flag);
}

// Drops minutes and seconds, and the hours too if they're 0: 90000 seconds give "1d 1h", 86400
// give "1d".
std::string DaysAndHours(std::int64_t seconds) {
    const std::int64_t hours = seconds / hour % 24;
    const std::string days = std::to_string(seconds / day) + L::Get("d");
    return hours ? days + " " + std::to_string(hours) + L::Get("h") : days;
}
}  // namespace

// The reference points into the static table, so StringFormatter may keep its address.
const Culture& StringFormatter::GetCulture(LanguageCode code) {
    const auto row = std::ranges::find(cultures, code, &Row::code);
    return row == std::end(cultures) ? cultures[0].culture : row->culture;
}

std::string StringFormatter::Group(std::string digits) const {
    const std::string separator = options_.ThousandSeparatorOverride
                                      ? std::string(1, *options_.ThousandSeparatorOverride)
                                      : culture_->groupSeparator;
    // Skips the minus sign, so that no separator follows it directly: "-123456" becomes
    // "-123,456", not "-,123,456".
    const int first = digits.starts_with('-');
    // Works from right to left, because an insertion then doesn't shift the positions still to
    // come. "1234567" gets separators at 4 and then at 1.
    for (int i = int(digits.size()) - 3; i > first; i -= 3) digits.insert(i, separator);
    return digits;
}

std::string StringFormatter::FormatNumberAsIntegerWithThousandSeparators(std::int64_t value) const {
    return Group(std::to_string(value));
}

// Rounds to a whole number before grouping: 1234567.8 becomes "1234568" and then, with commas,
// "1,234,568".
std::string StringFormatter::FormatNumberAsIntegerWithThousandSeparators(double value) const {
    char digits[400];  // the largest number has 309
    return Group(
        {digits, std::to_chars(digits, std::end(digits), value, std::chars_format::fixed, 0).ptr});
}

std::string StringFormatter::FormatDateTimeAsShortDate(const DateTime& date) const {
    return ToText(date, culture_->shortDate);
}

// The order of the checks decides which option wins: detailed hours come before anything about
// days, and the options for days matter only from 86400 seconds on.
std::string StringFormatter::FormatSecondsAsColumnSeparated(std::int64_t totalSeconds,
                                                            std::string_view timesUpString,
                                                            TimeFormatOptions options) {
    using enum TimeFormatOptions;
    // Zero and negative times count as over, so the code below can rely on a positive number.
    if (totalSeconds < 1) return std::string(timesUpString);
    if (IsFlagSet(options, DetailedHoursFormatting)) return FormatDetailedHours(totalSeconds);
    if (totalSeconds >= day && !IsFlagSet(options, DisallowDaysFormatting)) {
        if (IsFlagSet(options, DetailedDaysFormatting)) return DaysAndHours(totalSeconds);
        // The text for several days starts with a space.
        return totalSeconds < 2 * day ? L::Get("1 day")
                                      : std::to_string(totalSeconds / day) + L::Get(" days");
    }
    // The part that both clock forms share. 3725 seconds leave 125 after the full hour, which
    // gives "02:05".
    const std::string minutes =
        TwoDigits(totalSeconds % hour / 60) + ":" + TwoDigits(totalSeconds % 60);
    if (totalSeconds < hour && IsFlagSet(options, HideHoursIfZero)) return minutes;
    // Without days, the hours simply go on past 23: 90000 seconds become "25:00:00".
    return TwoDigits(totalSeconds / hour) + ":" + minutes;
}

// Rounds down to full minutes and leaves out a unit that is 0: 3725 seconds give "1h2m", 3600 give
// "1h".
std::string StringFormatter::FormatDetailedHours(std::int64_t totalSeconds) {
    std::string text;
    if (totalSeconds >= hour) text += std::to_string(totalSeconds / hour) + L::Get("h");
    if (const auto minutes = totalSeconds % hour / 60)
        text += std::to_string(minutes) + L::Get("m");
    return text;
}
