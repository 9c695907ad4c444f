// Puts a text into a widget's mesh, letter by letter: lines end at line feeds, pictures of the
// project's atlas stand in for chosen letters. Fonts stand in files of their own and are shared.
#pragma once
#include "engine/node/checking_content.h"
#include "ui/toolkit/WordWrap.h"
#include "ui/toolkit/widgets/UIAtlas.h"
#include "ui/toolkit/widgets/UIWidget.h"

#include <string>

class UIFont : public Component, public IGlyphAdvanceProvider, public ICheckedContent {
public:
    static constexpr char32_t PRIVATE_UNICODE_START = 0xE000, PRIVATE_UNICODE_END = 0xF8FF;
    static constexpr float MAX_FONT_SIZE = 1000;

    // A picture in the text, in place of some letters.
    struct EmbeddedSprite {
        std::string spriteName, encoding;
        float scaleModifier = 0;  // how much larger than the letters
        void Members(MemberList& m);
    };

    // Of one letter at one size. Its box is counted from its place on the base line.
    struct GlyphInfo {
        float advance = 0, bearing = 0, width = 0, height = 0;
        Vector2 min, max;
        Vector2 uvTopLeft, uvTopRight, uvBottomLeft, uvBottomRight;
        int subMesh = 0;  // 1: a picture
        bool ignoreColor = false;
    };

    struct PrintOptions {
        Vector2 rect;  // the size of the area
        Colour colorTop, colorBottom;
        Alignment alignment = Alignment::Left;
        VAlignment vAlignment = VAlignment::Top;
        int typeWriterLookahead = 1;  // so many letters appear at once
        float typeWriterProgress = 1;
        bool useEmbeddedSprites = false;
    };

    struct FittedText {
        float size;
        std::u32string text;
    };

    void Members(MemberList& m) override;
    std::string FindFault() const override;

    // How large the text is. Without a mesh it is only measured.
    Vector2 Print(std::u32string_view text, float wantedSize, const PrintOptions& options,
                  MeshData* mesh) const;
    FittedText FitText(std::u32string text, const PrintOptions& options, float maxFontSize,
                       bool wordWrap) const;
    std::u32string WordWrapText(std::u32string_view text, float areaWidth, float textSize) const;
    void ConvertSpriteEncodingToUnicode(std::u32string& text) const;

    float GetWidth(char32_t glyph, float fontSize) const override;
    // Also of pictures; none: the font has no such letter.
    std::optional<GlyphInfo> TryGetGlyphInfo(char32_t ch, float fontSize, bool calcOnly) const;
    virtual std::optional<GlyphInfo> GetGlyphInfo(char32_t ch, float fontSize,
                                                  bool calcOnly) const = 0;
    virtual const UIMaterial* Material() const = 0;
    const UIMaterial* GetMaterials(int subMesh) const;
    virtual float GetAscentFromFontSize(float fontSize) const = 0;
    virtual float GetLineHeightFromFontSize(float fontSize) const = 0;
    virtual bool IsValid() const = 0;

    // All labels that use it print anew.
    void MarkAsDirty();
    virtual const UIFont& Final() const { return *this; }  // the one that answers in its place

    float lineSpacingModifier = 0;  // lines are so much further apart than the letters are high
    std::vector<EmbeddedSprite> embeddedSprites;

protected:
    // A letter on its line, from the place where a row of letters begins.
    struct PlacedGlyph {
        GlyphInfo info;
        Vector2 place;
        int letter = 0;  // of the row
    };
    struct Row {
        std::vector<PlacedGlyph> glyphs;
        float width = 0;
    };
    // Letters between two line feeds or pictures. Fonts that know more of them join them.
    virtual void PlaceRow(std::u32string_view letters, float fontSize, Row& row) const;
    // How long such a row is, without drawing it.
    virtual float RowWidth(std::u32string_view letters, float fontSize) const;

private:
    struct PrintState;
    bool IsSprite(char32_t ch) const;
    std::optional<GlyphInfo> GetSpriteInfo(const EmbeddedSprite& embedded, float fontSize) const;
    std::size_t RowLength(std::u32string_view text) const;
    Vector2 Print(PrintState& state, std::u32string_view text) const;
    void MeasureGlyph(PrintState& state, char32_t ch) const;
    void MeasureRow(PrintState& state, std::u32string_view letters) const;
    void PrintRow(PrintState& state, std::u32string_view letters) const;
};
