#include "system_language.h"

namespace {
using enum SystemLanguage;
constexpr std::pair<std::string_view, SystemLanguage> allLanguages[] = {
    {"af", Afrikaans},  {"ar", Arabic},        {"eu", Basque},        {"be", Belarusian},
    {"bg", Bulgarian},  {"bs", SerboCroatian}, {"ca", Catalan},       {"cs", Czech},
    {"da", Danish},     {"de", German},        {"el", Greek},         {"en", English},
    {"es", Spanish},    {"et", Estonian},      {"fi", Finnish},       {"fo", Faroese},
    {"fr", French},     {"he", Hebrew},        {"hr", SerboCroatian}, {"hu", Hungarian},
    {"id", Indonesian}, {"is", Icelandic},     {"it", Italian},       {"ja", Japanese},
    {"ko", Korean},     {"lt", Lithuanian},    {"lv", Latvian},       {"nb", Norwegian},
    {"nl", Dutch},      {"nn", Norwegian},     {"no", Norwegian},     {"pl", Polish},
    {"pt", Portuguese}, {"ro", Romanian},      {"ru", Russian},       {"sk", Slovak},
    {"sl", Slovenian},  {"sr", SerboCroatian}, {"sv", Swedish},       {"th", Thai},
    {"tr", Turkish},    {"uk", Ukrainian},     {"vi", Vietnamese},
};
}  // namespace

SystemLanguage SystemLanguageOf(std::string_view language, std::string_view country) {
    if (language == "zh")
        return country == "TW" || country == "HK" || country == "MO" ? ChineseTraditional
                                                                     : ChineseSimplified;
    for (const auto& [code, known] : allLanguages)
        if (code == language) return known;
    return Unknown;
}

std::string KnownLanguages() {
    std::string all = "zh";
    for (const auto& [code, language] : allLanguages) all += ", " + std::string(code);
    return all;
}
