// The signs that are used both for reading and for writing pictures.
#pragma once
#include "board/model/MatchColors.h"

#include <string>
#include <string_view>

struct PictureSymbols {
    struct ColourLetter {
        MatchColors colour;
        char letter;
    };

    static constexpr ColourLetter colours[] = {{MatchColors::Red, 'R'},
                                               {MatchColors::Green, 'G'},
                                               {MatchColors::Blue, 'B'},
                                               {MatchColors::Yellow, 'Y'},
                                               {MatchColors::Pink, 'P'}};

    static std::string ColourLetters(MatchColors colours) {
        std::string text;
        for (const auto& [colour, letter] : PictureSymbols::colours)
            if (int(colours) & int(colour)) text += letter;
        return text;
    }

    static constexpr std::string_view ordinaryPiece = "n";
    static constexpr std::string_view predefined = "?RGBYPhvbms";  // need no explanation
    static constexpr char emptyCell = '.', noCell = '#', undecidedColour = '?';
};
