// Marks where lines of Chinese and Japanese texts may end, because these have no spaces. The marks
// are carriage returns.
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
