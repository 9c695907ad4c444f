// Single letters, for code that puts them into lines itself. They use the typesetter's fonts and
// pages. Texts are plain, without marks. Sizes are those of a text of size 1, except in
// DrawnLetter.
#pragma once
#include "foundation/values/rect.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Fonts;
class LetterImages;

struct LetterMeasure {
    float advance = 0;
    Rect box;  // from its place on the base line; empty for blanks
};

// A letter in a row, joined with its neighbours if its script does that.
struct RowGlyph {
    int font = 0;
    std::uint32_t id = 0;
    int letterIndex = 0;  // index in the row
    float x = 0, y = 0;
};

struct LetterRow {
    std::vector<RowGlyph> glyphs;  // from left to right
    float width = 0;               // including the blanks at its ends
};

struct DrawnLetter {
    Rect area;  // in pixels, from its place on the base line; empty for blanks
    Rect part;  // of its page, from 0 to 1, counted from the upper left corner
    int page = 0;
};

class LetterSetter {
public:
    LetterSetter(Fonts& fonts, const std::unique_ptr<LetterImages>& images);
    ~LetterSetter();

    // Belongs to the current typesetter; null if there is none.
    static LetterSetter* Current();

    const LetterMeasure& Measure(char32_t letter);
    std::shared_ptr<const LetterRow> Set(std::u32string_view row);
    // "heavy" makes the main font bolder, by a share of the size. Without pages, only the result's
    // area is valid.
    DrawnLetter Draw(const RowGlyph& glyph, int pixels, float heavy);
    void ClearCache();  // call it when the fonts or the language change
    // When this changes, all letters must be drawn again: they have moved to other places.
    int Generation() const;

private:
    struct Known;
    Fonts& fonts_;
    const std::unique_ptr<LetterImages>& images_;
    std::unique_ptr<Known> cache_;
    LetterSetter* const previous_;
};
