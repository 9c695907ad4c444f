// Marks inside a text: <color=#ea56f4>…</color> or <color=leaf>, <size=48> or <size=120%>, <b>.
// What isn't one of them stays as it stands.
#pragma once
#include "foundation/values/colour.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// What the marks say of a stretch of letters.
struct TextRun {
    int end = 0;  // the first letter behind it
    float scale = 1;
    bool bold = false;
    bool coloured = false;
    Colour colour{};
};

struct MarkedText {
    std::u32string letters;  // without the marks
    std::vector<TextRun> runs;
};

// "size" is what a mark in units of the canvas is measured against.
MarkedText ReadMarks(std::string_view text, float size);

// What somebody has typed, such as a name: each letter of it only stands for itself. It may become
// a part of a text with marks.
std::string WithoutMarks(std::string_view typed);
