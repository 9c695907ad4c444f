// The colours by which pieces match. Values are compared as a whole: "none" equals "none", and two
// colours only match the same two.
#pragma once
#include "foundation/records/members.h"

#include <span>

struct IRandom;

// Level files store these numbers. A new colour must also be added to AllColors, otherwise magics
// never choose it, and to PictureSymbols::colours, otherwise pictures of boards leave it out.
NAMED_FLAGS(MatchColors, None = 0, Red = 1, Green = 2, Blue = 4, Yellow = 8, Pink = 16)

struct MatchColorsUtility {
    static constexpr MatchColors AllColors[] = {MatchColors::None,   MatchColors::Red,
                                                MatchColors::Green,  MatchColors::Blue,
                                                MatchColors::Yellow, MatchColors::Pink};

    static MatchColors RandomColor(IRandom& random);  // one of the five colours
    // If availableColors is empty, chooses from all five colours.
    static MatchColors RandomColor(std::span<const MatchColors> availableColors, IRandom& random);
};
