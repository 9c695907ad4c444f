#include "line_ends.h"

#include <algorithm>
#include <memory>
#include <unicode/brkiter.h>
#include <unicode/unistr.h>

namespace {
bool IsKana(char32_t c) { return c >= U'ぁ' && c <= U'ー' && c != U'・'; }
bool IsKatakana(char32_t c) { return c >= U'ァ' && c <= U'ー'; }
bool IsChineseCharacter(char32_t c) { return (c >= 0x4E00 && c < 0xA000) || c == U'々'; }

// A line may end after almost any Japanese letter, but not inside foreign words, which are written
// in katakana. A dot separates them.
bool IsInsideWord(char32_t before, char32_t after) {
    return IsKatakana(before) && IsKatakana(after) && before != U'・';
}

// ICU also ends phrases inside words: "向|かって", "ま|しょう", "運ん|で". Real phrases end after
// particles, endings, 一度 and 全部, unless the next letter continues the ending.
bool IsInsidePhrase(char32_t before, char32_t after) {
    constexpr std::u32string_view ends =
        U"いうがくぐすただつてでとどなにねのはばぶへむもやよらるをん度部";
    constexpr std::u32string_view rests = U"くさしすて";
    const auto isJapanese = [](char32_t c) { return IsKana(c) || IsChineseCharacter(c); };
    return isJapanese(before) && isJapanese(after) &&
           (ends.find(before) == ends.npos || rests.find(after) != rests.npos ||
            (before == U'ん' && after == U'で'));
}

std::unique_ptr<icu::BreakIterator> BreaksOf(const char* locale) {
    UErrorCode error = U_ZERO_ERROR;
    return std::unique_ptr<icu::BreakIterator>(
        icu::BreakIterator::createLineInstance(icu::Locale(locale), error));
}

std::vector<bool> Find(icu::BreakIterator& breaks, std::u32string_view letters,
                       bool (*isInside)(char32_t before, char32_t after)) {
    std::vector<bool> ends(letters.size() + 1);
    const auto text = icu::UnicodeString::fromUTF32(
        reinterpret_cast<const UChar32*>(letters.data()), int(letters.size()));
    breaks.setText(text);
    int before = 0;
    std::size_t letter = 0;
    for (int at = breaks.first(); at != icu::BreakIterator::DONE; at = breaks.next()) {
        letter += std::size_t(text.countChar32(before, at - before));
        before = at;
        ends[letter] =
            !letter || letter == letters.size() || !isInside(letters[letter - 1], letters[letter]);
    }
    return ends;
}
}  // namespace

LineEnds FindLineEnds(std::u32string_view text) {
    // In Chinese texts, which have no kana, the phrases are words.
    static const auto anywhere = BreaksOf("en"), behindPhrases = BreaksOf("ja@lw=phrase");
    LineEnds ends{Find(*anywhere, text, IsInsideWord), {}};
    const bool isJapanese = std::ranges::any_of(text, IsKana);
    ends.best = isJapanese || std::ranges::any_of(text, IsChineseCharacter)
                    ? Find(*behindPhrases, text, isJapanese ? IsInsidePhrase : IsInsideWord)
                    : ends.possible;
    return ends;
}

bool IsPause(char32_t c) {
    constexpr std::u32string_view pauses = U"、。，！？…";
    return pauses.find(c) != pauses.npos;
}
