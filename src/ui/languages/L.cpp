/*
 * Passes calls on to one shared runtime, if there is one, and otherwise gives back the source
 * text, EN or the formatting of a default formatter. Looking up a language name and writing a
 * duration don't involve the runtime at all.
 */
#include "L.h"

#include "LocalizationRuntime.h"

namespace {
// Not owned: whoever sets it must set null before the runtime goes away.
ILocalizationRuntime* runtime = nullptr;

StringFormatter& Formatter() {
    // Kept between calls, so options that are set without a runtime last, but they don't pass to a
    // runtime that's set later.
    static StringFormatter english;
    return runtime ? runtime->StringFormatter() : english;
}
}  // namespace

void L::SetRuntime(ILocalizationRuntime* next) { runtime = next; }

std::string L::Get(std::string_view sourceText, std::string_view context) {
    return runtime ? runtime->Get(sourceText, context) : std::string(sourceText);
}

LanguageCode L::CurrentLanguageCode() {
    return runtime ? runtime->CurrentLanguageCode() : LanguageCode::EN;
}

LanguageCode L::LanguageCodeFromLanguageName(std::string_view languageName) {
    return LanguageCodeParser::ParseLanguageNameString(languageName);
}

std::string L::FormatNumber(std::int64_t value) {
    return Formatter().FormatNumberAsIntegerWithThousandSeparators(value);
}

std::string L::FormatDateTimeAsShortDate(const DateTime& date) {
    return Formatter().FormatDateTimeAsShortDate(date);
}

std::string L::FormatSecondsAsColumnSeparated(std::int64_t totalSeconds,
                                              std::string_view timesUpString,
                                              TimeFormatOptions options) {
    // The text for the end is used as given, so callers translate it themselves.
    return StringFormatter::FormatSecondsAsColumnSeparated(totalSeconds, timesUpString, options);
}

void L::SetLocalizationFormatOptions(const StringFormattingOptions& options) {
    Formatter().ApplyFormatOptions(options);
}
