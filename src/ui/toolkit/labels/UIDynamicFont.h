// The game's own letters, in any size and language. Next to each other they are joined as their
// script wants it.
#pragma once
#include "UIFont.h"

// The letters that it is made of.
struct VellumFont {
    float heavy = 0;  // bolder, by a share of the size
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
    // The size at which letters are drawn, to be shown in this one.
    int RequestSize(float wantedSize) const;

    // Drawn letters have moved, or the screen has other pixels: what was printed is wrong.
    static inline Event<> TextureRebuilt;
    static void WatchTexture();

    std::optional<VellumFont> vellumFont;  // none: the font isn't valid
    float baselineAdjust = 0, sizeModifier = 0;
    std::vector<int> renderSizes;  // ascending

protected:
    void PlaceRow(std::u32string_view letters, float fontSize, Row& row) const override;
    float RowWidth(std::u32string_view letters, float fontSize) const override;
};
