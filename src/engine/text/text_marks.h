// Marks inside a text: <color=#ea56f4>…</color> or <color=leaf>, <size=48> or <size=120%>, <b>.
// Anything else stays as it is.
#pragma once
#include "foundation/values/colour.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// A stretch of letters with the same marks.
struct TextRun {
    int end = 0;  // index after its last letter
    float scale = 1;
    bool bold = false;
    bool coloured = false;
    Colour colour{};
};

struct MarkedText {
    std::u32string letters;  // without the marks
    std::vector<TextRun> runs;
};

// "size" is the text's own size. Marks such as <size=48> are converted to a share of it.
MarkedText ReadMarks(std::string_view text, float size);

// For text that players have typed, such as a name: nothing in it is read as a mark when it becomes
// part of a text with marks.
std::string EscapeMarks(std::string_view typed);
