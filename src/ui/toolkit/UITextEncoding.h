// Bracket marks in texts: [FF0000] sets a colour, [-] goes back to the one before; [#…], [i…] and
// [@…] are symbols of other kinds.
#pragma once
#include "foundation/values/colour.h"

#include <string>
#include <string_view>
#include <vector>

struct UITextEncoding {
    enum class SymbolType { Unknown, Text, SetColor, Sprite, Italic };

    // A stretch of the text: plain, or what stands in a symbol behind its first letter.
    struct Block {
        SymbolType type;
        int startIndex, length;
        bool operator==(const Block&) const = default;
    };

    static Colour ParseColor(std::string_view text, int offset);
    static std::string EncodeColor(const Colour& color);
    // The length of the colour symbol that begins at a bracket; 0 if there is none.
    static int ParseSymbol(std::string_view text, int index, std::vector<Colour>* colors = nullptr);
    static std::string StripSymbols(std::string_view text);
    // Brackets that begin no symbol belong to the plain text.
    static std::vector<Block> CreateSymbolList(std::string_view text);
};
