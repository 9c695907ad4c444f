// The game's own font, in any size and language. Letters are joined as their script requires.
#pragma once
#include "UIFont.h"

// How the font's letters are drawn.
struct VellumFont {
    float heavy = 0;  // extra boldness, as a fraction of the size
    void Members(MemberList& m);
};

class UIDynamicFont : public UIFont {
public:
    void Members(MemberList& m) override;

    std::optional<GlyphInfo> GetGlyphInfo(char32_t ch, float fontSize,
                                          bool calcOnly) const override;
    const UIMaterial* Material() const override;
    float GetAscentFromFontSize(float fontSize) const override;
    float GetLineHeightFromFontSize(float fontSize) const override;
    bool IsValid() const override;
    // The size at which letters are drawn before they are scaled to the wanted one.
    int RequestSize(float wantedSize) const;

    // Raised when printed text is out of date, because letters have moved in their texture or the
    // screen's resolution has changed.
    static inline Event<> TextureRebuilt;
    static void WatchTexture();

    std::optional<VellumFont> vellumFont;  // without it, the font isn't valid
    float baselineAdjust = 0, sizeModifier = 0;
    std::vector<int> renderSizes;  // ascending

protected:
    void PlaceRow(std::u32string_view letters, float fontSize, Row& row) const override;
    float RowWidth(std::u32string_view letters, float fontSize) const override;
};
