/*
 * Stores the letters of a bitmap font and finds them by code point. The letters lie in a plain
 * list, which is what gets saved, while the map from code points to list positions is built on the
 * first lookup. A table in the older format is converted on demand by the first validity check or
 * lookup that finds the list empty.
 */
#include "BMFont.h"

#include <algorithm>

void BMGlyph::Kerning::Members(MemberList& m) {
    m("previousChar", previousChar);
    m("amount", amount);
}

void BMGlyph::Members(MemberList& m) {
    m("index", index);
    m("x", x);
    m("y", y);
    m("width", width);
    m("height", height);
    m("offsetX", offsetX);
    m("offsetY", offsetY);
    m("advance", advance);
    m("kerning", kerning);
}

int BMGlyph::GetKerning(int previousChar) const {
    const auto known = std::ranges::find(kerning, previousChar, &Kerning::previousChar);
    return known != kerning.end() ? known->amount : 0;
}

void BMGlyph::SetKerning(int previousChar, int amount) {
    const auto known = std::ranges::find(kerning, previousChar, &Kerning::previousChar);
    if (known != kerning.end())
        known->amount = amount;
    else
        kerning.push_back({previousChar, amount});
}

// Cuts each axis separately. With start 5, length 10 and limits 8 to 12, the left cut gives start
// 8, length 7 and 3 more offset, so the rest stays in place on screen; the right cut leaves length
// 4. The advance is untouched, so spacing doesn't change.
void BMGlyph::Trim(int xMin, int yMin, int xMax, int yMax) {
    const auto trim = [](int& start, int& length, int& offset, int least, int most) {
        const int end = start + length;
        if (start < least) {
            const int less = least - start;
            start += less;
            length -= less;
            offset += less;
        }
        if (end > most) length -= end - most;
    };
    trim(x, width, offsetX, xMin, xMax);
    trim(y, height, offsetY, yMin, yMax);
}

// ---------------------------------------------------------------- the table
void BMFont::Members(MemberList& m) {
    m("glyphs", legacy_, "Older format, in which the index of a letter is its code point");
    m("charSize", charSize);
    m("baseOffset", baseOffset);
    m("texWidth", texWidth);
    m("texHeight", texHeight);
    m("spriteName", spriteName);
    m("saved", glyphs_);
}

bool BMFont::LegacyCheck() {
    for (std::size_t i = 0; i < legacy_.size(); ++i) {
        if (legacy_[i].advance == 0 && legacy_[i].width == 0) continue;  // an unused index
        legacy_[i].index = int(i);
        places_.emplace(int(i), glyphs_.size());
        glyphs_.push_back(std::move(legacy_[i]));
    }
    // Remembered before clearing; a second call finds nothing and returns false.
    const bool held = !legacy_.empty();
    legacy_.clear();
    return held;
}

// The pointer leads into the list, so adding another letter can invalidate it.
BMGlyph* BMFont::GetGlyph(int index, bool createIfMissing) {
    // LegacyCheck fills the map itself when it converts, so the loop runs only for letters already
    // in the new format. If a code point is repeated, the first entry wins.
    if (places_.empty() && (!glyphs_.empty() || !LegacyCheck()))
        for (std::size_t i = 0; i < glyphs_.size(); ++i) places_.emplace(glyphs_[i].index, i);
    const auto known = places_.find(index);
    if (known != places_.end()) return &glyphs_[known->second];
    if (!createIfMissing) return nullptr;
    // The size before appending is the position of the new letter.
    places_.emplace(index, glyphs_.size());
    glyphs_.emplace_back().index = index;
    return &glyphs_.back();
}

void BMFont::Clear() {
    legacy_.clear();
    glyphs_.clear();
    places_.clear();
}

void BMFont::Trim(int xMin, int yMin, int xMax, int yMax) {
    if (!IsValid()) return;
    for (BMGlyph& glyph : glyphs_) glyph.Trim(xMin, yMin, xMax, yMax);
}

int BMFont::GetArraySize(int index) {
    // The smallest step above the index: 255 gives 256, 256 gives 65536, and 262144 or more gives
    // 0.
    for (const int size : {256, 65536, 262144})
        if (index < size) return size;
    return 0;
}
