// The letters of a bitmap font: where each lies on the font's texture, in pixels from its upper
// left corner.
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

    int index = 0;  // the letter
    int x = 0, y = 0, width = 0, height = 0;
    int offsetX = 0, offsetY = 0, advance = 0;  // from the pen, and down from the top of the line
    std::vector<Kerning> kerning;

    void Members(MemberList& m);
    int GetKerning(int previousChar) const;
    void SetKerning(int previousChar, int amount);
    // Takes off what lies outside.
    void Trim(int xMin, int yMin, int xMax, int yMax);
};

class BMFont {
public:
    void Members(MemberList& m);

    int charSize = 0;    // at which the letters were made
    int baseOffset = 0;  // of the base line, from the top of the line
    int texWidth = 0, texHeight = 0;
    std::string spriteName;  // of the atlas, on which the letters lie

    bool IsValid() { return !saved_.empty() || LegacyCheck(); }
    int GlyphCount() { return IsValid() ? int(saved_.size()) : 0; }
    const std::vector<BMGlyph>& Glyphs() const { return saved_; }
    BMGlyph* GetGlyph(int index, bool createIfMissing = false);
    void Clear();
    void Trim(int xMin, int yMin, int xMax, int yMax);
    // Older tables have each letter at its number. They are turned into the present form.
    bool LegacyCheck();
    static int GetArraySize(int index);

private:
    std::vector<BMGlyph> legacy_, saved_;
    std::map<int, std::size_t> places_;  // in the list
};
