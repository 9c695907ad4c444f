// Markup in texts: [FF0000] sets a colour, and [-] returns to the one before. CreateSymbolList
// reads another kind: [#…] for colours, [i…] for italics and [@…] for sprites.
#pragma once
#include "foundation/values/colour.h"

#include <string>
#include <string_view>
#include <vector>

struct UITextEncoding {
    // The command Toolkit.Markup has a list of their names in this order (ToolkitCommands.cpp).
    enum class SymbolType { Unknown, Text, SetColor, Sprite, Italic };

    // A part of the text: plain text, or a symbol's content without its first letter.
    struct Block {
        SymbolType type;
        int startIndex, length;
        bool operator==(const Block&) const = default;
    };

    static Colour ParseColor(std::string_view text, int offset);
    static std::string EncodeColor(const Colour& color);
    // The length of the colour symbol at index, or 0. Updates the stack of colours if there is one.
    static int ParseSymbol(std::string_view text, int index, std::vector<Colour>* colors = nullptr);
    static std::string StripSymbols(std::string_view text);
    // Brackets that don't start a symbol count as plain text.
    static std::vector<Block> CreateSymbolList(std::string_view text);
};
