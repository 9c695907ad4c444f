// Breaks a text into lines that fit a width, measured by the font that will print it.
#pragma once
#include <string>
#include <string_view>

struct IGlyphAdvanceProvider {
    virtual ~IGlyphAdvanceProvider() = default;
    virtual float GetWidth(char32_t glyph, float fontSize) const = 0;
};

struct IWordWrapCalculator {
    virtual ~IWordWrapCalculator() = default;
    // Valid until the next call.
    virtual const std::u32string& WordWrapText(
        std::string_view text, float areaWidth, float textSize,
        const IGlyphAdvanceProvider& glyphAdvanceProvider) = 0;
};

// Lines end at blanks, and in Chinese and Japanese behind words and phrases. What is wider than the
// area is broken where it overflows.
class WordWrapCalculator : public IWordWrapCalculator {
public:
    const std::u32string& WordWrapText(std::string_view text, float areaWidth, float textSize,
                                       const IGlyphAdvanceProvider& glyphAdvanceProvider) override;
    const std::u32string& WordWrapText(std::u32string_view text, float areaWidth, float textSize,
                                       const IGlyphAdvanceProvider& glyphAdvanceProvider);

private:
    std::u32string result_;
};
