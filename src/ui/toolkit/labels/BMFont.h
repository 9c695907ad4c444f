// The letters of a bitmap font, with their positions on its texture in pixels from the upper left
// corner.
#pragma once
#include "foundation/records/members.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

struct BMGlyph {
    struct Kerning {
        int previousChar = 0, amount = 0;
        void Members(MemberList& m);
    };

    int index = 0;  // its code point
    int x = 0, y = 0, width = 0, height = 0;
    // offsetX is measured from the pen, offsetY down from the top of the line.
    int offsetX = 0, offsetY = 0, advance = 0;
    std::vector<Kerning> kerning;

    void Members(MemberList& m);
    int GetKerning(int previousChar) const;
    void SetKerning(int previousChar, int amount);
    // Cuts off what is outside this area.
    void Trim(int xMin, int yMin, int xMax, int yMax);
};

class BMFont {
public:
    void Members(MemberList& m);

    int charSize = 0;    // the size at which the letters were drawn
    int baseOffset = 0;  // from the top of the line to the baseline
    int texWidth = 0, texHeight = 0;
    std::string spriteName;  // the atlas sprite with the letters

    bool IsValid() { return !glyphs_.empty() || LegacyCheck(); }
    int GlyphCount() { return IsValid() ? int(glyphs_.size()) : 0; }
    const std::vector<BMGlyph>& Glyphs() const { return glyphs_; }
    BMGlyph* GetGlyph(int index, bool createIfMissing = false);
    void Clear();
    void Trim(int xMin, int yMin, int xMax, int yMax);
    // Converts an older table, in which the index of each letter is its code point. Returns true if
    // there was one.
    bool LegacyCheck();
    static int GetArraySize(int index);

private:
    std::vector<BMGlyph> legacy_, glyphs_;
    std::map<int, std::size_t> places_;  // indices in glyphs_, by code point
};
