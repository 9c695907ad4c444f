// Texts, numbers and times in the player's language: L::Get("Take all"). Source texts are in
// English. Without a runtime, all results are also in English, so that tests need no set-up.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

struct DateTime;
struct ILocalizationRuntime;
struct StringFormattingOptions;
enum class LanguageCode;

// How a duration is written. Options can be combined.
enum class TimeFormatOptions {
    None = 0,
    DisallowDaysFormatting = 1,
    HideHoursIfZero = 2,
    DetailedDaysFormatting = 4,
    DetailedHoursFormatting = 8,
    All = DisallowDaysFormatting | HideHoursIfZero,
};
constexpr TimeFormatOptions operator|(TimeFormatOptions a, TimeFormatOptions b) {
    return TimeFormatOptions(int(a) | int(b));
}

class L {
public:
    // The same source text may need two translations: the context tells them apart. Translators
    // only get literals right after the bracket, texts in templates, and members marked
    // Mark::SourceText. L::Get(isNew ? "New" : "Old") would stay in English.
    static std::string Get(std::string_view sourceText, std::string_view context = {});
    static LanguageCode CurrentLanguageCode();
    static LanguageCode LanguageCodeFromLanguageName(std::string_view languageName);

    static std::string FormatNumber(std::int64_t value);
    static std::string FormatDateTimeAsShortDate(const DateTime& date);
    static std::string FormatSecondsAsColumnSeparated(
        std::int64_t totalSeconds, std::string_view timesUpString,
        TimeFormatOptions options = TimeFormatOptions::None);
    static void SetLocalizationFormatOptions(const StringFormattingOptions& options);

    // Called by LocalizationSystem, with null when it's destroyed.
    static void SetRuntime(ILocalizationRuntime* runtime);
};
