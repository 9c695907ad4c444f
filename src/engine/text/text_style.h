// How a text looks and how it fits into its box. Lengths are in units of the canvas.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/colour.h"

NAMED_ENUM(TextAlign, Start, Middle, End)

// If a new member affects where the letters are, add it to LinesKey in typesetter.cpp. Otherwise, a
// text may appear with lines that were made for another style.
struct TextStyle {
    float size = 40;
    float minSize = 0;   // shrinks until it fits, but not below this; 0: never shrinks
    float boldness = 0;  // makes the main font bolder, by a share of the size
    float lineHeight = 1.2f;
    bool wrap = true;
    // The most lines that the text may take. If it doesn't fit even at its smallest size, it wraps
    // regardless of "wrap", and ends with "…" if there still isn't enough room. 0: no limit; it
    // then sticks out of its box.
    int lines = 0;
    bool even = true;       // avoids a very short last line; lines then jump during typing
    bool cutWords = false;  // splits words that are wider than a line
    // In texts that are read from right to left, "Start" is on the right.
    TextAlign horizontalAlign = TextAlign::Middle;
    TextAlign verticalAlign = TextAlign::Middle;

    Colour colour{0, 0, 0, 1};
    float outline = 0;
    Colour outlineColour{0, 0, 0, 1};
    float shadow = 0;                 // distance below the text
    Colour shadowColour{0, 0, 0, 1};  // should be opaque, or overlapping letters would show
};
