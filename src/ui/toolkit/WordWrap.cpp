#include "WordWrap.h"

#include "foundation/text/utf8.h"

namespace {
constexpr std::size_t none = std::u32string::npos;
// Not the first of a line: they rather stand out, as "。」" and "……" do, but no row of them.
constexpr std::u32string_view hanging = U"。、，．！？：；」』”）》…";
constexpr int mostHanging = 2;

// The line that is being filled.
struct Line {
    std::size_t lastSpace = none;  // where it stands in the result
    float width = 0;
    float wordWidth = 0;  // since that blank
    int hanging = 0;      // signs that stand out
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
    Line line;
    for (const char32_t c : text) {
        if (c == '\r') continue;  // marks of languages without blanks
        if (c == '\n') {
            result_ += c;
            line = {};
            continue;
        }
        const bool blank = c == ' ';
        if (blank) {
            line.lastSpace = result_.size();
            line.wordWidth = 0;
        }
        const float width = glyphAdvanceProvider.GetWidth(c, textSize);
        line.width += width;
        if (line.width <= areaWidth || result_.empty()) {
            result_ += c;
            if (!blank) line.wordWidth += width;
        } else if (blank) {
            result_ += U'\n';
            line = {};
        } else if (line.lastSpace != none) {
            result_[line.lastSpace] = U'\n';
            result_ += c;
            line = {none, line.wordWidth + width, line.wordWidth + width};
        } else if (hanging.contains(c) && line.hanging < mostHanging) {
            result_ += c;
            ++line.hanging;
        } else {
            result_ += U'\n';
            result_ += c;
            line = {none, width, width};
        }
    }
    return result_;
}
