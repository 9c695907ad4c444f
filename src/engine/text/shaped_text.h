// A text as glyphs that can be put into lines of any width: shaped once, in units of its font.
#pragma once
#include "foundation/values/colour.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

class Fonts;

struct Glyph {
    int font = 0;
    std::uint32_t id = 0;
    int letter = 0;      // which one of the text
    float x = 0, y = 0;  // from the start of its atom, for a text of size 1
};

// What a line can't cut: glyphs of one font, size and direction, or blanks.
struct Atom {
    int firstGlyph = 0, glyphs = 0;
    int run = 0;    // whose marks it has
    int level = 0;  // odd ones are read from right to left
    float width = 0, scale = 1;
    bool blank = false, breakAfter = false, newLine = false;
    bool wordEnds = false;  // or a phrase, behind which a line ends best
    bool dense = false;     // of a script without blanks: a line may end behind nearly each letter
    bool pause = false;     // there, a sign at which one pauses: the best end of a line
};

struct RunLook {
    bool bold = false, coloured = false;
    Colour colour{};
};

struct ShapedText {
    std::vector<Glyph> glyphs;
    std::vector<Atom> atoms;
    std::vector<RunLook> runs;
    int letters = 0;
    bool rightToLeft = false;
};

// "size" is what size marks in units of the canvas are measured against.
ShapedText ShapeText(std::string_view text, float size, Fonts& fonts);
// The letters as they stand: what looks like a mark is text.
ShapedText ShapePlainText(std::u32string text, Fonts& fonts);
