// Adds a text to a widget's mesh, letter by letter. Lines end at line feeds, and sprites of the
// project's atlas replace chosen letters. Fonts are in files of their own, which many labels share.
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

    // A sprite in the text, in place of some letters.
    struct EmbeddedSprite {
        std::string spriteName, encoding;
        float scaleModifier = 0;  // 0.1: 10 % larger than the letters
        void Members(MemberList& m);
    };

    // One letter at one size. Its box is relative to its position on the baseline.
    struct GlyphInfo {
        float advance = 0, bearing = 0, width = 0, height = 0;
        Vector2 min, max;
        Vector2 uvTopLeft, uvTopRight, uvBottomLeft, uvBottomRight;
        int subMesh = 0;  // 1: a sprite
        bool ignoreColor = false;
    };

    struct PrintOptions {
        Vector2 rect;  // the size of the area
        Colour colorTop, colorBottom;
        Alignment alignment = Alignment::Left;
        VAlignment vAlignment = VAlignment::Top;
        int typeWriterLookahead = 1;  // this many letters grow together with the current one
        float typeWriterProgress = 1;
        bool useEmbeddedSprites = false;
    };

    struct FittedText {
        float size;
        std::u32string text;
    };

    void Members(MemberList& m) override;
    std::string FindError() const override;

    // Returns the size of the text. Without a mesh, the text is only measured.
    Vector2 Print(std::u32string_view text, float wantedSize, const PrintOptions& options,
                  MeshData* mesh) const;
    FittedText FitText(std::u32string text, const PrintOptions& options, float maxFontSize,
                       bool wordWrap) const;
    std::u32string WordWrapText(std::u32string_view text, float areaWidth, float textSize) const;
    void ConvertSpriteEncodingToUnicode(std::u32string& text) const;

    float GetWidth(char32_t glyph, float fontSize) const override;
    // Also finds sprites. May be empty, for example if the font doesn't have the letter.
    std::optional<GlyphInfo> TryGetGlyphInfo(char32_t ch, float fontSize, bool calcOnly) const;
    virtual std::optional<GlyphInfo> GetGlyphInfo(char32_t ch, float fontSize,
                                                  bool calcOnly) const = 0;
    virtual const UIMaterial* Material() const = 0;
    const UIMaterial* GetMaterials(int subMesh) const;
    virtual float GetAscentFromFontSize(float fontSize) const = 0;
    virtual float GetLineHeightFromFontSize(float fontSize) const = 0;
    virtual bool IsValid() const = 0;

    // Makes all active labels with this font print their text again.
    void MarkAsDirty();
    // The font that replaces this one, or itself.
    virtual const UIFont& FinalReplacement() const { return *this; }

    float lineSpacingModifier = 0;  // 0.1: lines are 10 % further apart than the font's size
    std::vector<EmbeddedSprite> embeddedSprites;

protected:
    // A letter on its line, relative to the start of its row.
    struct PlacedGlyph {
        GlyphInfo info;
        Vector2 position;
        int letterIndex = 0;  // index in the row
    };
    struct Row {
        std::vector<PlacedGlyph> glyphs;
        float width = 0;
    };
    // Places the letters between two line feeds or sprites. Fonts that can join letters override
    // this.
    virtual void PlaceRow(std::u32string_view letters, float fontSize, Row& row) const;
    // The width of such a row, measured without drawing it.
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
