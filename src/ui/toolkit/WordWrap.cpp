#include "WordWrap.h"

#include "engine/text/line_ends.h"
#include "foundation/text/utf8.h"

#include <algorithm>

namespace {
// Letters of languages with spaces between words. Such words are only cut if they overflow.
bool UsesSpaces(char32_t c) { return c < 0x2190 || (c >= 0xAC00 && c < 0xD7B0); }

// Where a line ends and the next one starts. A space between them belongs to neither.
struct Ending {
    std::size_t end = 0, next = 0;
};

struct Paragraph {
    std::u32string_view text;
    float areaWidth, textSize;
    const IGlyphAdvanceProvider& glyphAdvances;
    LineEnds lineEnds = FindLineEnds(text);

    float WidthOf(std::size_t letter) const {
        return glyphAdvances.GetWidth(text[letter], textSize);
    }

    bool FitsInALine(std::size_t first) const {
        float width = 0;
        while (first < text.size() && width <= areaWidth) width += WidthOf(first++);
        return width <= areaWidth;
    }

    Ending FindEnding(std::size_t first) const {
        constexpr float shortest = 0.4f;  // of the width; shorter lines don't end at a pause
        Ending pause, best, possible;     // the last of each kind so far
        float width = 0;
        for (std::size_t i = first; i < text.size(); ++i) {
            if (text[i] == U' ') {
                best = {i, i + 1};
            } else if (i > first && text[i - 1] != U' ' &&
                       !(UsesSpaces(text[i - 1]) && UsesSpaces(text[i]))) {
                if (lineEnds.possible[i]) possible = {i, i};
                if (lineEnds.best[i]) best = {i, i};
                if (lineEnds.best[i] && IsPause(text[i - 1]) && width > shortest * areaWidth)
                    pause = {i, i};
            }
            width += WidthOf(i);
            if (width <= areaWidth || i == first) continue;
            if (pause.next && FitsInALine(pause.next)) return pause;
            return best.next ? best : possible.next ? possible : Ending{i, i};
        }
        return {text.size(), text.size()};
    }
};
}  // namespace

const std::u32string& WordWrapCalculator::WordWrapText(
    std::string_view text, float areaWidth, float textSize,
    const IGlyphAdvanceProvider& glyphAdvanceProvider) {
    std::u32string letters;
    while (!text.empty()) letters += TakeLetter(text);
    return WordWrapText(std::u32string_view(letters), areaWidth, textSize, glyphAdvanceProvider);
}

const std::u32string& WordWrapCalculator::WordWrapText(
    std::u32string_view text, float areaWidth, float textSize,
    const IGlyphAdvanceProvider& glyphAdvanceProvider) {
    result_.clear();
    std::u32string letters(text);
    std::erase(letters, U'\r');  // marks for possible line ends, which this code finds on its own
    for (std::size_t from = 0, to; from < letters.size(); from = to + 1) {
        to = std::min(letters.find(U'\n', from), letters.size());
        const Paragraph paragraph{std::u32string_view(letters).substr(from, to - from), areaWidth,
                                  textSize, glyphAdvanceProvider};
        for (std::size_t first = 0; first < paragraph.text.size();) {
            const Ending line = paragraph.FindEnding(first);
            result_ += paragraph.text.substr(first, line.end - first);
            if (line.end < paragraph.text.size()) result_ += U'\n';
            first = line.next;
        }
        if (to < letters.size()) result_ += U'\n';
    }
    return result_;
}
