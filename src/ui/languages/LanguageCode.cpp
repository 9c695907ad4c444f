/*
 * Turns device languages, language names and code texts into LanguageCode values, and lists which
 * translations to try. The enum's own names serve as the table for both directions: a name's
 * position is its value. DetectLanguage first finds the plain language, then tries it with the
 * country. The prioritiser takes such a code apart again to find what to fall back on.
 */
#include "LanguageCode.h"

#include "foundation/collections/contains.h"
#include "foundation/log/log.h"
#include "foundation/records/type_name.h"
#include "foundation/text/strings.h"

#include <algorithm>

namespace {
constexpr LogCategory languageDetector{"LanguageDetector"};

// The names of an enum whose values count up from 0.
std::vector<std::string_view> SplitNames(std::string_view names) {
    // These views point into `names`, so that text must outlive them.
    std::vector<std::string_view> all = Split(names, ',');
    for (std::string_view& name : all) name = Trim(name);
    return all;
}

const std::vector<std::string_view>& CodeNames() {
    static const auto names = SplitNames(NamesOf(LanguageCode()));
    return names;
}

// Indexed by SystemLanguage. Basque, Faroese and Latvian have the codes BA, FA and LA, not their
// usual ones.
using enum LanguageCode;
// The order must be that of SystemLanguage, because both the value and the position of its name
// are used as the index.
constexpr LanguageCode codes[] = {AF, AR, BA, BE, BG, CA, ZH, CS,      DA,      NL, EN,
                                  ET, FA, FI, FR, DE, EL, HE, HU,      IS,      ID, IT,
                                  JA, KO, LA, LT, NO, PL, PT, RO,      RU,      SH, SK,
                                  SL, ES, SV, TH, TR, UK, VI, ZH_HANS, ZH_HANT, N};
}  // namespace

// There is no range check, so `code` must be one of the enum's values.
std::string_view NameOf(LanguageCode code) { return CodeNames()[std::size_t(code)]; }

LanguageCode LanguageCodeParser::ParseLanguageCodeString(std::string_view text) {
    std::string upper(text);
    for (char& c : upper)
        if (c >= 'a' && c <= 'z') c -= 'a' - 'A';
    const auto found = std::ranges::find(CodeNames(), std::string_view(upper));
    // "pt_br" has become "PT_BR" here, and its position among the names is the value of the code.
    return found == CodeNames().end() ? N : LanguageCode(found - CodeNames().begin());
}

LanguageCode LanguageCodeParser::ParseLanguageNameString(std::string_view languageName) {
    static const auto names = SplitNames(NamesOf(SystemLanguage()));
    // Upper and lower case matter here, unlike for codes: "serbocroatian" gives N.
    const auto found = std::ranges::find(names, languageName);
    return found == names.end() ? N : codes[found - names.begin()];
}

LanguageCode LanguageCodeParser::ParseSystemLanguage(SystemLanguage language) {
    // A negative value becomes a huge one in the cast, so it gives N as well.
    return std::size_t(language) < std::size(codes) ? codes[std::size_t(language)] : N;
}

LanguageCode DetectLanguage(SystemLanguage language, std::string_view countryCode) {
    const LanguageCode code = LanguageCodeParser::ParseSystemLanguage(language);
    Log::Info(languageDetector, "System Language = {0}", NameOfChoice(language));
    Log::Info(languageDetector, "Locale = {0}", countryCode);
    if (countryCode.empty()) return code;
    // PT with "BR" gives PT_BR. DE with "AT" makes "DE_AT", which isn't a code, so DE remains.
    const LanguageCode withCountry =
        LanguageCodeParser::ParseLanguageCodeString(Format("{0}_{1}", NameOf(code), countryCode));
    return withCountry == N ? code : withCountry;
}

LanguageCode LanguagePrioritiser::GetNonLocaleLanguageCode(LanguageCode code) {
    const std::string_view name = NameOf(code);
    const LanguageCode base =
        LanguageCodeParser::ParseLanguageCodeString(name.substr(0, name.find('_')));
    return base == N ? code : base;
}

std::vector<LanguageCode> LanguagePrioritiser::CreatePriorityList(LanguageCode desired) {
    std::vector<LanguageCode> list;
    // PT_BR gives PT_BR, PT, EN. The check for duplicates shortens EN_GB to EN_GB, EN, and EN to a
    // single entry.
    for (const LanguageCode code : {desired, GetNonLocaleLanguageCode(desired), EN})
        if (!Contains(list, code)) list.push_back(code);
    return list;
}
