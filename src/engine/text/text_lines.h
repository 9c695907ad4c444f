// Puts shaped text into lines, at the largest size that fits its box.
#pragma once
#include "foundation/values/vector.h"
#include "shaped_text.h"
#include "text_style.h"

struct PlacedGlyph {
    int font = 0;
    std::uint32_t id = 0;
    int letterIndex = 0, run = 0;
    float size = 0;
    float x = 0, y = 0;  // its place on the base line, from the lower left corner of the text
};

struct TextLines {
    std::vector<PlacedGlyph> glyphs;  // line by line, each from left to right
    float fontSize = 0;               // after shrinking
    Vector2 size;                     // what the lines take up
    int lines = 0;
};

// A width or height of 0 or less sets no limit. Text that doesn't fit even at its smallest size
// sticks out of the box, unless its style limits the lines; "ellipsis" is the text "…".
TextLines BreakIntoLines(const ShapedText& text, const TextStyle& style, Vector2 box,
                         const ShapedText& ellipsis);

// The indices of all atoms from left to right, as if the text were one line.
std::vector<int> VisualOrder(const ShapedText& text);
