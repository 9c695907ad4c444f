// The languages of host systems. Their numbers are sent to analytics, so they must not change. A
// new one also needs its code in ui/languages/LanguageCode.cpp, or its players see English.
#pragma once
#include "foundation/records/members.h"

NAMED_ENUM(SystemLanguage, Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese,
           Czech, Danish, Dutch, English, Estonian, Faroese, Finnish, French, German, Greek, Hebrew,
           Hungarian, Icelandic, Indonesian, Italian, Japanese, Korean, Latvian, Lithuanian,
           Norwegian, Polish, Portuguese, Romanian, Russian, SerboCroatian, Slovak, Slovenian,
           Spanish, Swedish, Thai, Turkish, Ukrainian, Vietnamese, ChineseSimplified,
           ChineseTraditional, Unknown)

// Takes the language and the country of a locale, such as "zh" and "TW".
SystemLanguage SystemLanguageOf(std::string_view language, std::string_view country);

// The codes that SystemLanguageOf knows, for error messages.
std::string KnownLanguages();
