// How a text looks and how it fits into its box. Lengths are in units of the canvas.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/colour.h"

NAMED_ENUM(TextAlign, Start, Middle, End)

struct TextStyle {
    float size = 40;
    float minSize = 0;   // shrinks until it fits, but not below this; 0: never shrinks
    float boldness = 0;  // makes the main font bolder, by a share of the size
    float lineHeight = 1.2f;
    bool wrap = true;
    // If the text is too wide even at its smallest size, it may take this many lines, whatever
    // "wrap" says, and is cut off with "…" if they aren't enough. 0: it sticks out of its box.
    int lines = 0;
    bool even = true;       // leaves no single word in the last line; lines jump during typing
    bool cutWords = false;  // splits words that are wider than a line
    TextAlign horizontalAlign =
        TextAlign::Middle;  // "start" is the right side for texts that are read from there
    TextAlign verticalAlign = TextAlign::Middle;

    Colour colour{0, 0, 0, 1};
    float outline = 0;
    Colour outlineColour{0, 0, 0, 1};
    float shadow = 0;                 // distance below the text
    Colour shadowColour{0, 0, 0, 1};  // must be opaque, or overlapping letters would show
};
