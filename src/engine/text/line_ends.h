// Where the lines of a text may end.
#pragma once
#include <string_view>
#include <vector>

// For each letter, whether a line may end before it. There is one more entry, for the end of the
// text.
struct LineEnds {
    std::vector<bool> possible;
    std::vector<bool> best;  // without cutting Chinese words or Japanese phrases
};

LineEnds FindLineEnds(std::u32string_view text);

// Whether readers pause at this character. In scripts without blanks, that is the best end of a
// line.
bool IsPause(char32_t c);
