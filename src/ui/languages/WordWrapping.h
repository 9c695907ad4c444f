// Marks where lines of Chinese and Japanese texts may end, because these have no spaces. The marks
// are carriage returns. The game removes them again (CarriageReturnFormatter in
// KorvaneUISystem.cpp), because it finds line ends on its own: see engine/text/line_ends.h.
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
