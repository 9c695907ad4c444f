#include "utf8.h"

#include <algorithm>

int CountLetters(std::string_view text) {
    return int(text.size() - std::size_t(std::ranges::count_if(text, IsContinuationByte)));
}

std::string_view FirstLetters(std::string_view text, int count) {
    const auto end = std::ranges::find_if(
        text, [&](char byte) { return !IsContinuationByte(byte) && --count < 0; });
    return {text.begin(), end};
}

char32_t TakeLetter(std::string_view& text) {
    constexpr char32_t broken = 0xFFFD;
    const auto first = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    if (first < 0x80) return first;
    const int more = first >= 0xF8   ? 0
                     : first >= 0xF0 ? 3
                     : first >= 0xE0 ? 2
                     : first >= 0xC2 ? 1
                                     : 0;
    if (!more) return broken;
    char32_t letter = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        if (text.empty() || !IsContinuationByte(text.front())) return broken;
        letter = letter << 6 | (text.front() & 0x3F);
        text.remove_prefix(1);
    }
    const char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
    const bool surrogate = letter >= 0xD800 && letter < 0xE000;
    return letter < smallest[more] || letter > 0x10FFFF || surrogate ? broken : letter;
}

std::string ToUtf8(std::u32string_view letters) {
    std::string text;
    const auto add = [&](char32_t bits) { text += char(bits); };
    for (const char32_t letter : letters) {
        if (letter < 0x80) {
            add(letter);
            continue;
        }
        const int more = letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
        add((0xFF00 >> (more + 1) & 0xFF) | letter >> 6 * more);
        for (int i = more - 1; i >= 0; --i) add(0x80 | (letter >> 6 * i & 0x3F));
    }
    return text;
}

static bool IsBetween(char32_t letter, char32_t first, char32_t last) {
    return letter >= first && letter <= last;
}

bool IsControl(char32_t letter) {
    return letter < ' ' || IsBetween(letter, 0x7F, 0x9F) || IsBetween(letter, 0x2028, 0x202E) ||
           IsBetween(letter, 0x2066, 0x2069);
}

bool IsBlank(char32_t letter) {
    // After the spaces: a soft hyphen, fillers of Korean syllables, and the empty cell of Braille.
    constexpr std::u32string_view blanks =
        U" \u00A0\u3000\uFEFF\u00AD\u115F\u1160\u3164\uFFA0\u2800";
    return blanks.contains(letter) || IsBetween(letter, 0x2000, 0x200F) ||
           IsBetween(letter, 0x2060, 0x2064);
}

std::string_view TrimBlanks(std::string_view text) {
    std::string_view rest = text, kept;
    while (!rest.empty()) {
        const char* const start = rest.data();
        if (IsBlank(TakeLetter(rest))) continue;
        kept = {kept.empty() ? start : kept.data(), rest.data()};
    }
    return kept;
}
