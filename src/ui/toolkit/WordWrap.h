// Wraps a text to a width. The caller provides the widths of the letters.
#pragma once
#include <string>
#include <string_view>

struct IGlyphAdvanceProvider {
    virtual ~IGlyphAdvanceProvider() = default;
    virtual float GetWidth(char32_t glyph, float fontSize) const = 0;
};

struct IWordWrapCalculator {
    virtual ~IWordWrapCalculator() = default;
    // The result is valid until the next call.
    virtual const std::u32string& WordWrapText(
        std::string_view text, float areaWidth, float textSize,
        const IGlyphAdvanceProvider& glyphAdvanceProvider) = 0;
};

// Breaks lines at spaces, and in Chinese and Japanese after words and phrases. Words that are wider
// than the area are cut where they overflow.
class WordWrapCalculator : public IWordWrapCalculator {
public:
    const std::u32string& WordWrapText(std::string_view text, float areaWidth, float textSize,
                                       const IGlyphAdvanceProvider& glyphAdvanceProvider) override;
    const std::u32string& WordWrapText(std::u32string_view text, float areaWidth, float textSize,
                                       const IGlyphAdvanceProvider& glyphAdvanceProvider);

private:
    std::u32string result_;
};
