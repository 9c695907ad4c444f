// A font with letters from a sprite of an atlas, or from a texture of its own. To change the font
// of many labels at once, set another one as its replacement.
#pragma once
#include "BMFont.h"
#include "UIFont.h"

// Keeps settings per font object, but the accessors that go through Root() read and write those of
// the last font in the chain of replacements. A label can thus keep its font while the letters,
// spacing and atlas behind it change. Setters built on Set() compare first and then have the
// affected labels print again.
class UIBitmapFont : public UIFont {
public:
    UIBitmapFont();
    ~UIBitmapFont() override;
    void Members(MemberList& m) override;
    std::string FindError() const override;

    // MarkAsDirty in UIFont compares this result between fonts, so labels that reach the same last
    // font by different replacements are refreshed together.
    const UIFont& FinalReplacement() const override { return Root(); }

    // ---- of the last replacement, if there is one
    UIAtlas* Atlas() const { return Root().atlas_.Get(); }
    void SetAtlas(UIAtlas* atlas);
    UIAtlas::SharedSprite Sprite() const;
    Rect UvRect() const;
    void SetUvRect(const Rect& rect);
    const UIMaterial* Material() const override;
    void SetMaterial(UIMaterial material);
    const IUITexture* Texture() const;
    // Gives out the last replacement's own letters, not a copy, even from a const font. Writing to
    // them doesn't make labels print again; that takes a call of MarkAsDirty.
    BMFont& BmFont() const { return Root().font_; }
    int TexWidth() const { return BmFont().texWidth; }
    int TexHeight() const { return BmFont().texHeight; }
    const std::string& SpriteName() const { return BmFont().spriteName; }
    void SetSpriteName(const std::string& name);
    float BaselineAdjust() const { return Root().baselineAdjust_; }
    void SetBaselineAdjust(float adjust) { Set(Root().baselineAdjust_, adjust); }
    int HorizontalSpacing() const { return Root().spacing_[0]; }
    void SetHorizontalSpacing(int spacing) { Set(Root().spacing_[0], spacing); }
    int VerticalSpacing() const { return Root().spacing_[1]; }
    void SetVerticalSpacing(int spacing) { Set(Root().spacing_[1], spacing); }
    int HorizontalStretching() const { return Root().stretching_[0]; }
    void SetHorizontalStretching(int stretching) { Set(Root().stretching_[0], stretching); }
    int VerticalStretching() const { return Root().stretching_[1]; }
    void SetVerticalStretching(int stretching) { Set(Root().stretching_[1], stretching); }
    float ItalicFactor() const { return Root().italicFactor_; }
    void SetItalicFactor(float factor);  // ignored if it's replaced
    bool UpperCaseOnly() const { return Root().uppercaseOnly_; }
    void SetUpperCaseOnly(bool only);  // ignored if it's replaced
    int Size() const;

    int defaultSize = 0;  // 0: the size of its letters
    int NativeSize() const { return Replacement() ? Replacement()->Size() : font_.charSize; }
    UIBitmapFont* Replacement() const { return replacement_.Get(); }
    void SetReplacement(UIBitmapFont* font);

    std::optional<GlyphInfo> GetGlyphInfo(char32_t ch, float fontSize,
                                          bool calcOnly) const override;
    float GetAscentFromFontSize(float fontSize) const override;
    // Because this equals the font's size, GetSpriteInfo in UIFont gets 0 for the space below, so
    // embedded sprites stand on the baseline.
    float GetLineHeightFromFontSize(float fontSize) const override { return fontSize; }
    bool IsValid() const override { return Material(); }

private:
    UIBitmapFont& Root() const;
    void Trim() const;
    // The member usually belongs to Root(), while MarkAsDirty runs on this font. That still
    // reaches the right labels, since both have the same final replacement. An equal value returns
    // early, which spares labels a needless reprint.
    template <class T> void Set(T& member, const T& value) {
        if (member == value) return;
        member = value;
        MarkAsDirty();
    }

    UIMaterial material_;
    bool hasMaterial_ = false;
    mutable Rect uvRect_{0, 0, 1, 1};
    mutable BMFont font_;
    int spacing_[2] = {}, stretching_[2] = {};
    UIAsset<UIAtlas> atlas_;
    UIAsset<UIBitmapFont> replacement_;
    float italicFactor_ = 0.1f;
    bool uppercaseOnly_ = false;
    float baselineAdjust_ = 0;
    mutable UIAtlas::SharedSprite sprite_;
    mutable bool spriteSet_ = false;
    mutable bool uvRectSet_ = false;  // true if uvRect_ matches sprite_
    Connection atlasChanged_;
};
