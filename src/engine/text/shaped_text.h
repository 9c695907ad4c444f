// A text as glyphs that can be put into lines of any width: shaped once, for a text of size 1.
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
    int letterIndex = 0;  // index in the text
    float x = 0, y = 0;   // from the start of its atom, for a text of size 1
};

// A piece that stays on one line, unless the style cuts words: glyphs of one font, size and
// direction, or blanks.
struct Atom {
    int firstGlyph = 0, glyphCount = 0;
    int run = 0;    // index in the text's runs, for its look
    int level = 0;  // odd ones are read from right to left
    float width = 0, scale = 1;
    bool blank = false, breakAfter = false, newLine = false;
    bool wordEnds = false;     // or a phrase ends: a good end for a line
    bool isSpaceless = false;  // its script has no blanks: a line may end after almost any letter
    bool pause = false;        // ends with a mark at which readers pause: the best end for a line
};

struct RunLook {
    bool bold = false, coloured = false;
    Colour colour{};
};

struct ShapedText {
    std::vector<Glyph> glyphs;
    std::vector<Atom> atoms;
    std::vector<RunLook> runs;
    int letterCount = 0;
    bool rightToLeft = false;
};

// "size" is the text's own size. Marks such as <size=48> are converted to a share of it.
ShapedText ShapeText(std::string_view text, float size, Fonts& fonts);
// Treats everything as text, even if it looks like a mark.
ShapedText ShapePlainText(std::u32string text, Fonts& fonts);
