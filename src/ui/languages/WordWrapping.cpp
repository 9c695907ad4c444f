/*
 * Marks the places where a line of Chinese or Japanese text may break, as these scripts don't put
 * spaces between words. The formatters choose the languages and the rules, and AddMarkers does the
 * work: it copies the text letter by letter and puts '\r' after a letter where the rules allow a
 * break. Nothing in the original text is changed or removed.
 */
#include "WordWrapping.h"

#include "LanguageCode.h"
#include "foundation/text/utf8.h"

namespace {
constexpr int shortestPiece = 4;  // fewest letters between two marks

// Letters that can't begin a line, letters that can't end one, and letters that allow a break
// neither before nor after them.
struct Rules {
    std::u32string_view notAtLineStart, notAtLineEnd, notSplit;
};

constexpr Rules chinese{
    U"!%),.:;?]}\u00A2\u00B0\u00B7\u2019'"
    U"\"\u2020\u2021\u203A\u2103\u2236\u3001\u3002\u3003\u3006\u3015\u3017\u301E"
    U"\uFE5A\uFE5C\uFF01\uFF02\uFF05\uFF07\uFF09\uFF0C\uFF0E\uFF1A\uFF1B\uFF1F\uFF3D\uFF5D\uFF5E",
    U"$("
    U"\u00A3\u00A5\u00B7\u2018\"\u3008\u300A\u300C\u300E\u3010\u3014\u3016\u301D\uFE59\uFE5B\uFF04"
    U"\uFF08\uFF0E"
    U"\uFF3B\uFF5B\uFFE1\uFFE5",
    U""};

constexpr Rules japanese{
    U")]"
    U"\uFF5D\u3015\u3009\u300B\u300D\u300F\u3011\u3019\u3017\u301F\u2019\"\uFF60\u00BB\u30FD\u30FE"
    U"\u30FC\u30A1\u30A3"
    U"\u30A5\u30A7\u30A9\u30C3\u30E3\u30E5\u30E7\u30EE\u30F5\u30F6\u3041\u3043\u3045\u3047\u3049"
    U"\u3063\u3083\u3085"
    U"\u3087\u308E\u3095\u3096\u31F0\u31F1\u31F2\u31F3\u31F4\u31F5\u31F6\u31F7\u31F8\u31F9\u31FA"
    U"\u31FB\u31FC\u31FD"
    U"\u31FE\u31FF\u3005\u303B\u2010\u30A0\u2013\u301C?\uFF1F!"
    U"\uFF01\u203C\u2047\u2048\u2049\u30FB\u3001:;,\u3002.",
    U"([\uFF5B\u3014\u3008\u300A\u300C\u300E\u3010\u3018\u3016\u301D\u2018\"\uFF5F\u00AB",
    U"\u2014\u30FC\u2026\u2025\u3033\u3034\u3035"};

// A line can already break at these, so AddMarkers writes no mark after them but still starts
// counting afresh.
bool IsBlank(char32_t c) {
    return c == 0x3000 || c == 0x85 || c == 0xA0 || (c >= 0x2000 && c <= 0x200A);
}

// Judges the gap between c and next, where next is 0 at the end of the text. There is never a mark
// after an ASCII letter, which keeps Latin words and numbers whole.
bool MayBreak(char32_t c, char32_t next, const Rules& rules) {
    const auto in = [](std::u32string_view set, char32_t letter) {
        return set.find(letter) != set.npos;
    };
    if (in(rules.notAtLineEnd, c) || c < 0x80) return false;
    return !next ||
           !(in(rules.notAtLineStart, next) || in(rules.notSplit, c) || in(rules.notSplit, next));
}

// Eight letters outside ASCII that no rule mentions get a mark after the fourth and one after the
// eighth.
std::string AddMarkers(std::string_view rest, const Rules& rules) {
    std::string out;
    int sinceMarker = 0;
    while (!rest.empty()) {
        const std::string_view before = rest;
        const char32_t c = TakeLetter(rest);
        // TakeLetter shortens rest by one letter, so the difference in size is that letter's
        // bytes, which are copied as they are.
        out += before.substr(0, before.size() - rest.size());
        // A copy, so that looking at the next letter doesn't consume it.
        std::string_view ahead = rest;
        // If a break isn't allowed here, the count runs on, and the very next letter is tried.
        if (++sinceMarker < shortestPiece ||
            !MayBreak(c, ahead.empty() ? 0 : TakeLetter(ahead), rules))
            continue;
        if (!IsBlank(c)) out += '\r';
        sinceMarker = 0;
    }
    return out;
}
}  // namespace

bool ChineseWordWrappingFormatter::DoesApplyToLanguage(LanguageCode code) const {
    return code == LanguageCode::ZH || code == LanguageCode::ZH_HANS ||
           code == LanguageCode::ZH_HANT;
}

std::string ChineseWordWrappingFormatter::ApplyFormatting(std::string_view value) const {
    return AddMarkers(value, chinese);
}

bool JapaneseWordWrappingFormatter::DoesApplyToLanguage(LanguageCode code) const {
    return code == LanguageCode::JA;
}

std::string JapaneseWordWrappingFormatter::ApplyFormatting(std::string_view value) const {
    return AddMarkers(value, japanese);
}
