#include "text_hash.h"

#include "utf8.h"

std::int32_t TextHash(std::string_view text, std::uint32_t start) {
    std::uint32_t sums[] = {start, start};  // units are added to the two alternately
    int turn = 0;
    const auto add = [&](std::uint32_t unit) {
        std::uint32_t& sum = sums[turn];
        sum = (sum * 33) ^ unit;
        turn = 1 - turn;
    };
    while (!text.empty()) {
        const char32_t letter = TakeLetter(text);
        if (!letter) break;
        if (letter > 0xFFFF) add(0xD7C0 + (letter >> 10));
        add(letter > 0xFFFF ? 0xDC00 + (letter & 0x3FF) : letter);
    }
    return std::int32_t(sums[0] + sums[1] * 1566083941u);
}
