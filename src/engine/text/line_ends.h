// Where the lines of a text may end.
#pragma once
#include <string_view>
#include <vector>

// Of each letter, whether a line may end before it; one more than there are letters.
struct LineEnds {
    std::vector<bool> possible;
    std::vector<bool> best;  // there, no word of Chinese and no phrase of Japanese is cut
};

LineEnds FindLineEnds(std::u32string_view text);

// Where there are no blanks, the best of all: a sign at which one pauses.
bool IsPause(char32_t c);
