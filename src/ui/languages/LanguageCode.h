// The languages that texts can have. Their names are those of the translation files.
#pragma once
#include "engine/host/system_language.h"

#include <string_view>
#include <vector>

NAMED_ENUM(LanguageCode, N, AA, AB, AF, AM, AR, AS, AY, AZ, BA, BE, BG, BH, BI, BN, BO, BR, CA, CO,
           CS, CY, DA, DE, DZ, EL, EN, EO, ES, ET, EU, FA, FI, FJ, FO, FR, FY, GA, GD, GL, GN, GU,
           HA, HI, HE, HR, HU, HY, IA, ID, IE, IK, IN, IS, IT, IU, IW, JA, JI, JW, KA, KK, KL, KM,
           KN, KO, KS, KU, KY, LA, LN, LO, LT, LV, MG, MI, MK, ML, MN, MO, MR, MS, MT, MY, NA, NE,
           NL, NO, OC, OM, OR, PA, PL, PS, PT, QU, RM, RN, RO, RU, RW, SA, SD, SG, SH, SI, SK, SL,
           SM, SN, SO, SQ, SR, SS, ST, SU, SV, SW, TA, TE, TG, TH, TI, TK, TL, TN, TO, TR, TS, TT,
           TW, UG, UK, UR, UZ, VI, VO, WO, XH, YI, YO, ZA, ZH, ZU, PT_BR, PT_PT, EN_US, EN_GB,
           EN_AU, FR_CA, ZH_HANS, ZH_HANT)

std::string_view NameOf(LanguageCode code);

// All of these return N for unknown languages.
struct LanguageCodeParser {
    static LanguageCode ParseLanguageCodeString(std::string_view text);  // "pt_br" in any case
    static LanguageCode ParseLanguageNameString(std::string_view languageName);  // "SerboCroatian"
    static LanguageCode ParseSystemLanguage(SystemLanguage language);
};

// The device's language, with its country if there's a code for both, such as PT_BR. "language"
// already tells the two Chinese scripts apart: see SystemLanguageOf.
LanguageCode DetectLanguage(SystemLanguage language, std::string_view countryCode);

struct LanguagePrioritiser {
    // The files to try: the language itself, the same without its country or script, then English.
    static std::vector<LanguageCode> CreatePriorityList(LanguageCode desired);
    static LanguageCode GetNonLocaleLanguageCode(LanguageCode code);
};
