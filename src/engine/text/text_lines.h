// Puts shaped text into lines, at the largest size that fits its box.
#pragma once
#include "foundation/values/vector.h"
#include "shaped_text.h"
#include "text_style.h"

struct PlacedGlyph {
    int font = 0;
    std::uint32_t id = 0;
    int letter = 0, run = 0;
    float size = 0;
    float x = 0, y = 0;  // of its base line's start, from the lower left corner of the text
};

struct TextLines {
    std::vector<PlacedGlyph> glyphs;  // line by line, each from left to right
    float fontSize = 0;               // after shrinking
    Vector2 size;                     // what the lines take up
    int lines = 0;
};

// A width or height of 0 or less sets no limit. Text that doesn't fit even at its smallest size is
// wider or higher than the box, unless its style says otherwise; "ellipsis" is the text "…".
TextLines BreakIntoLines(const ShapedText& text, const TextStyle& style, Vector2 box,
                         const ShapedText& ellipsis);

// All atoms of a text in one line, as they are read from left to right.
std::vector<int> FromLeftToRight(const ShapedText& text);
