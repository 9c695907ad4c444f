// How a text looks and how it fits into its box. Lengths are units of the canvas.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/colour.h"

NAMED_ENUM(TextAlign, Start, Middle, End)

struct TextStyle {
    float size = 40;
    float smallest = 0;  // shrinks down to this until it fits; 0 never shrinks
    float heavy = 0;     // makes the main font bolder, by a share of the size
    float lineHeight = 1.2f;
    bool wrap = true;
    // What is still too wide at its smallest takes so many lines, whatever "wrap" says, and ends
    // with "…" where they aren't enough. 0: it leaves its box.
    int lines = 0;
    bool even = true;       // no word is left alone in the last line; lines jump while one types
    bool cutWords = false;  // one that is wider than its line goes on in the next
    TextAlign across =
        TextAlign::Middle;  // "start" is the right side for texts that are read from there
    TextAlign down = TextAlign::Middle;

    Colour colour{0, 0, 0, 1};
    float outline = 0;
    Colour outlineColour{0, 0, 0, 1};
    float shadow = 0;  // how far it lies below; solid, or overlapping letters would show
    Colour shadowColour{0, 0, 0, 1};
};
