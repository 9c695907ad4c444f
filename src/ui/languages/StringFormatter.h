// Formats numbers, dates and durations by the conventions of a language.
#pragma once
#include "L.h"

#include <optional>

struct DateTime;

struct StringFormattingOptions {
    std::optional<char> ThousandSeparatorOverride;  // kept when the language changes
};

// The formats of a country. The process's own locale is never used.
struct Culture {
    const char* locale;
    const char* groupSeparator;
    const char* shortDate;
};

class StringFormatter {
public:
    StringFormatter() : culture_(&GetCulture(LanguageCode())) {}

    static const Culture& GetCulture(LanguageCode code);
    void SetCulture(LanguageCode code) { culture_ = &GetCulture(code); }
    void ApplyFormatOptions(const StringFormattingOptions& options) { options_ = options; }

    std::string FormatNumberAsIntegerWithThousandSeparators(std::int64_t value) const;
    std::string FormatNumberAsIntegerWithThousandSeparators(double value) const;
    std::string FormatDateTimeAsShortDate(const DateTime& date) const;
    static std::string FormatSecondsAsColumnSeparated(std::int64_t totalSeconds,
                                                      std::string_view timesUpString,
                                                      TimeFormatOptions options);
    static std::string FormatDetailedHours(std::int64_t totalSeconds);

private:
    std::string Group(std::string digits) const;

    const Culture* culture_;
    StringFormattingOptions options_;
};
