// Markers (carriage returns) where Chinese and Japanese texts may be broken, which have no blanks.
#pragma once
#include "ILanguageFormatter.h"

struct ChineseWordWrappingFormatter : ILanguageFormatter {
    bool DoesApplyToLanguage(LanguageCode code) const override;
    std::string ApplyFormatting(std::string_view value) const override;
};

struct JapaneseWordWrappingFormatter : ILanguageFormatter {
    bool DoesApplyToLanguage(LanguageCode code) const override;
    std::string ApplyFormatting(std::string_view value) const override;
};
